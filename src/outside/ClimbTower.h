#pragma once
#include <vector>

#include "core/GameData.h"

namespace protocol {
class ProEventRankListInfo;
}

// The tower that is climbed floor by floor. On each an enemy waits.
void ClimbTower_ReqTowerPageInfo();  // its answer opens the page
void ClimbTower_OpenRankPage(const protocol::ProEventRankListInfo& ranks);
void ClimbTower_SetIsChallenging(bool challenging);
std::vector<ItemCount> ClimbTower_GetAwardList();  // of a fight that was skipped
int ClimbTower_GetFightState();                    // its result: ATK_WIN or DEF_WIN
void ClimbTower_RefreshBottom();                   // the player's diamonds
void ClimbTower_Reset();
