#pragma once
#include "practice/Session.h"

namespace practice {

void WakeTitan(Session& session, int titan);  // he follows the player from now on
bool HasTitan(Session& session, int titan);
int TitanAtArms(const Role& role);              // the strongest who isn't broken fights beside each army; 0 for nobody
int LevelOfTitan(Session& session, int titan);  // 0 when he isn't the player's

}  // namespace practice
