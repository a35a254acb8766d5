#pragma once
#include <map>

#include "protobuf/march.pb.h"

namespace practice {

struct Role;

std::map<int, protocol::TroopProgInfo>& CampsOf(Role& role);  // what they train, by its attack type

}  // namespace practice
