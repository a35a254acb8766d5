#pragma once
#include "protobuf/building.pb.h"

namespace practice {

struct Role;

protocol::RepairFactoryInfo& HospitalOf(Role& role);  // the wounded soldiers, and the current treatment

}  // namespace practice
