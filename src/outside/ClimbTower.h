#pragma once
#include <vector>

#include "core/GameData.h"

namespace protocol {
class ProEventRankListInfo;
}

// The tower event: the player climbs a tower and fights an enemy on each floor.
void ClimbTower_ReqTowerPageInfo();  // the response opens the page
void ClimbTower_OpenRankPage(const protocol::ProEventRankListInfo& ranks);
void ClimbTower_SetIsChallenging(bool challenging);
std::vector<ItemCount> ClimbTower_GetAwardList();  // the rewards of a skipped fight
int ClimbTower_GetFightState();                    // the result of a skipped fight: ATK_WIN or DEF_WIN
void ClimbTower_RefreshBottom();                   // called when the player's diamonds have changed
void ClimbTower_Reset();
