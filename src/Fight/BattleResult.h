#pragma once
#include <string>

#include "host/FightData.h"

// The names of both sides of a mail's battle, as the player reads them.
struct SideNames {
  std::string attacker, defender;
};
void ShowChapterBossResult(bool won, int boss);  // and the way back into the city
SideNames GetAttackNameAndDefendName(const zgame::CFightData& combatMailInfo);
