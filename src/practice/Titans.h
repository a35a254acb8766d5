#pragma once
#include "practice/Session.h"

// Titans help the player's armies. The strongest one fights with them.
namespace practice {

void WakeTitan(Session& session, int titan);  // adds the titan, if the player doesn't have it yet
bool HasTitan(Session& session, int titan);
// Returns the strongest titan that isn't broken or in repair; 0 for none. It fights with each army.
int TitanAtArms(const Role& role);
int LevelOfTitan(Session& session, int titan);  // 0 if the player doesn't have the titan

}  // namespace practice
