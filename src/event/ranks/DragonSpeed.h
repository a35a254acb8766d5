#pragma once
#include <cstdint>

// The races of the dragon war: the first alliances and the first players to deal the dragon a certain damage. The pages have
// a tab for alliances and one for players.
int64_t EventGetDragonBattleLostLimitAttack(int eventType);  // the damage to reach

void Event_EventDragonSpeedRankOpen();
int64_t Event_DragonSpeedPower();  // the damage so far of the player or, in the tab for alliances, of the player's alliance

void Event_DragonSpeedRankReward();
