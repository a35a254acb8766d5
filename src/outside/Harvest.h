#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "host/Action.h"
#include "host/ActorManger.h"

// The functions of the bubbles above city buildings.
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

// The amounts before the last change, by resource type. The main menu bar counts from these to the new amounts.
extern std::map<int, int64_t> g_Harvest_Res_PerNum;
