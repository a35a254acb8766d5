#pragma once
#include <cstdint>

// The races of the dragon war: which alliance, and which player, has dealt the dragon a certain damage first. Their pages
// have a tab for each.
int64_t EventGetDragonBattleLostLimitAttack(int eventType);  // that damage

void Event_EventDragonSpeedRankOpen();
int64_t Event_DragonSpeedPower();  // what the player, or his alliance, has dealt it: for the tab that shows

void Event_DragonSpeedRankReward();
