#pragma once
#include <string>

#include "core/ItemList.h"
#include "host/Action.h"
#include "host/FightData.h"

// The result pages of army battles.

// The names of both sides in the mail about a battle, as the player sees them.
struct SideNames {
  std::string attacker, defender;
};
// Opens the result page of an arena match. `meaning` is a text about the result.
void ShowMatchResult(bool won, std::string_view meaning, const ItemList& rewards, Action ok);
// Opens the result page of a chapter boss, from which the player returns to the city. `picture` is shown after a victory.
// After a defeat, a guide can start; `bossID`, the ID of the chapter or enemy, selects it.
void ShowChapterBossResult(bool won, std::string_view picture, int bossID);
SideNames GetAttackNameAndDefendName(const zgame::CFightData& combatMailInfo);
