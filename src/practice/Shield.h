#pragma once
#include "practice/World.h"
#include "protobuf/account.pb.h"

namespace practice {

class Session;

// What protects a city for some time: nobody can attack it, or scout it.
protocol::UserShieldInfo& ShieldOf(Role& role);
int64_t& VeilOf(Role& role);  // when it ends
bool HasShield(const Role& role);
bool HasVeil(const Role& role);
void BreakShield(Session& session);

}  // namespace practice
