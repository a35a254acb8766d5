#pragma once
#include <map>

#include "protobuf/march.pb.h"

// Camps train soldiers, one camp for each attack type.
namespace practice {

struct Role;

std::map<int, protocol::TroopProgInfo>& CampsOf(Role& role);  // the current training, by attack type

}  // namespace practice
