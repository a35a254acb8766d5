#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "host/Action.h"
#include "host/ActorManger.h"

// What a tap on the bubble above a building does.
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

// The bubble itself, in the function panel of the building's floating layer. Opened again, it changes.
void Harvest_Res_OpenPage(zgame::CMainCityBuilding building, const std::string& icon, Action tap, bool dungeon = false);
void Harvest_CloseTopFLoatLayer(zgame::CMainCityBuilding building);

// Amounts last shown on the main menu bar, by resource type: its numbers count from there.
extern std::map<int, int64_t> g_Harvest_Res_PerNum;
