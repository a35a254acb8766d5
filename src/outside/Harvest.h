#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "host/Action.h"
#include "host/ActorManger.h"

// Called when the player taps the bubble of a building.
void Harvest_Res_EventOpenGetTroop();
void Harvest_Res_EventOpenTrade();
void Harvest_Res_EventOpenHospital();
void Harvest_Res_EventOpenBarbarian();
void Harvest_Res_EventOpenGodBlood();
void Harvest_Res_EventOpenBillBoard();
void Harvest_Res_EventOpenMilestone();
void Harvest_Res_EventOpenHole();
void Harvest_Res_EventOpenDungeon();
void Harvest_Res_EventOpenDockShop();
void Harvest_Res_EventOpenKnife();
void Harvest_Res_EventOpenTemple();
void Harvest_Res_EventOpenWallRepair();
void Harvest_Res_EventOpenDiamondCave();

// Shows a bubble in the function panel of the building's floating layer, or changes the bubble that is there.
void Harvest_Res_OpenPage(zgame::CMainCityBuilding building, const std::string& icon, Action tap, bool dungeon = false);
void Harvest_CloseTopFLoatLayer(zgame::CMainCityBuilding building);

// The amounts last shown in the main menu bar, by resource type. The numbers in the bar count from there to the new amounts.
extern std::map<int, int64_t> g_Harvest_Res_PerNum;
