#pragma once
#include "protobuf/building.pb.h"

namespace practice {

struct Role;

protocol::RepairFactoryInfo& HospitalOf(Role& role);  // the wounded

}  // namespace practice
