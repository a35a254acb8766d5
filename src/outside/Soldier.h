#pragma once
#include <cstdint>
#include <vector>

#include "host/Held.h"

namespace protocol {
class BaseHero;
class CityTileDetail;
class TroopGroup;
}  // namespace protocol

// The player's marches: their maximum size, speed and return, and the page that lists them.

int64_t Soldier_SendNew_GetMaxSendNum();  // the maximum number of soldiers in a march; a leader can raise it
Held<protocol::BaseHero> Soldier_SendNew_GetHeroByID(int heroID, int sendType);
// The player's march speed, in percent of the army's base speed.
double Soldier_Send_GetMarchSpeedPercent();
double Soldier_Send_GetRebelSpeedPercent();  // against monsters
// Returns how long these soldiers march to the ball, in seconds.
int64_t Soldier_SendNew_CalculateTopBattleFootBallMarchTime(const std::vector<int>& armyTypes, int x, int y);

int64_t Soldier_SendNew_GetRallyAttackerUserID();

// Orders troops to return from a tile. `subType` is 0, OCCUPY_TEMPLE or OCCUPY_MONUMENT_MARCH. `id` is that of the army or
// march; 0 for the player's own army on the tile.
void Soldier_Send_OccupyBack(int x, int y, int subType, int64_t id);
void Soldier_Send_ReinForceBack(int x, int y, int subType, int64_t marchID);

void Soldier_SendNew_RefreshBottomTitans();
void Soldier_Defence_RefreshBottomTitans();
void Soldier_Defence_SeaPVPDefenseOpenPage();
void Soldier_Overview_EventOpen();

void TroopProgList_RefreshInfoPage();
void TroopProgList_OpenTroopDetailPage(const protocol::TroopGroup& group);
void TroopProgList_SetReinForceCityName(const protocol::CityTileDetail& city, int x, int y);
void TroopProgList_OpenRecallItemMessageBox(int64_t marchID);

void Soldier_Defence_PerClear();
