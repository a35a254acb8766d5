#pragma once
#include "practice/World.h"
#include "protobuf/account.pb.h"

namespace practice {

class Session;

// A shield protects a city from attacks for some time, and a veil protects it from scouts.
protocol::UserShieldInfo& ShieldOf(Role& role);
int64_t& VeilOf(Role& role);  // when the veil ends, in server time; 0 without a veil
bool HasShield(const Role& role);
bool HasVeil(const Role& role);
void BreakShield(Session& session);

}  // namespace practice
