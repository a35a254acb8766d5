#pragma once
#include <cstdint>
#include <vector>

#include "host/Held.h"

namespace protocol {
class BaseHero;
class CityTileDetail;
class TroopGroup;
}  // namespace protocol

// What marches may carry, how fast they are, the way home, and the list of those on their way.

int64_t Soldier_SendNew_GetMaxSendNum();  // troops that one march may send
Held<protocol::BaseHero> Soldier_SendNew_GetHeroByID(int heroID, int sendType);
// How fast the player's armies march, in percent of their own speed.
double Soldier_Send_GetMarchSpeedPercent();
double Soldier_Send_GetRebelSpeedPercent();  // against monsters
// The seconds that a march with those soldiers takes to the ball.
int64_t Soldier_SendNew_CalculateTopBattleFootBallMarchTime(const std::vector<int>& armyTypes, int x, int y);

int64_t Soldier_SendNew_GetRallyAttackerUserID();

// Calls troops home from a tile. The subtype is 0, OCCUPY_TEMPLE or OCCUPY_MONUMENT_MARCH; 0 names the player's own.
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
