#pragma once
#include <string>

#include "core/ItemList.h"
#include "host/Action.h"
#include "host/FightData.h"

// The names of both sides of a mail's battle, as the player reads them.
struct SideNames {
  std::string attacker, defender;
};
// A match of the arenas is over: what that means for the player, and what he gets.
void ShowMatchResult(bool won, std::string_view meaning, const ItemList& rewards, Action ok);
// The boss of a chapter, and the way back into the city. The picture stands over his defeat, the guide follows the player's.
void ShowChapterBossResult(bool won, std::string_view picture, int guide);
SideNames GetAttackNameAndDefendName(const zgame::CFightData& combatMailInfo);
