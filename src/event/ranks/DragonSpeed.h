#pragma once
#include <cstdint>

#include "host/Held.h"

namespace protocol {
class ProEventRankListInfo;
}

// The races of the dragon war: which alliance, and which player, has dealt the dragon a certain damage first. Their pages
// have a tab for each.
int64_t EventGetDragonBattleLostLimitAttack(int eventType);  // that damage

void Event_EventDragonSpeedRankOpen();
void Event_EventDragonSpeedRankRefresh();
void Event_DragonSpeed_SetRank1(const Held<protocol::ProEventRankListInfo>& alliances);
int64_t Event_DragonSpeedPower();  // what the player, or his alliance, has dealt it: for the tab that shows

void Event_DragonSpeedRankReward();
void Event_DragonSpeedRankRewardRefresh();
