#pragma once

#include "host/ActorManger.h"

// What shows over the buildings of the city.

void MainCityBuilding_Load();

// The bubble: one icon that tells what waits at the building and opens it. Each update decides it anew and calls the page
// of the bubbles when something changed.
zgame::Node MainCityBuilding_CreateFloat(zgame::CMainCityBuilding building);  // the layer that holds it
void MainCityBuilding_Update(const zgame::CMainCityBuilding& building);
void MainCityBuilding_ClearLastState();
void MainCityBuilding_ClearTmplatePoint();
void MainCityBuilding_ResetCheckTradePost();
void MainCityBuilding_ResetCheckDiamindCave();
int MainCityBuilding_GetMaxActionPoint();
int MainCityBuilding_GetMiniActionPoint();
void MainCityBuilding_TaskFocusHole();  // points at the cave's bubble, or at the cave

// The bars: one row for each queue that runs there.
void MainCityBuilding_AddMainCityBuildingProgress(const zgame::CZGBaseData& progData, bool needClean = false);
void MainCityBuilding_ClearAllBuildingProgress(int buildingType = 0);  // 0: of every building
void MainCityBuilding_RefreshProgress(int buildingType = 0);  // as the progress records are now; 0: of every building
void MainCityBuilding_PerClear();
void MainCity_OnLineTimeEnd();

// Effects that tell busy from idle buildings.
void MainCityBuilding_AddEmptyEffectToSpecialBuilding(int buildingType = 0);  // 0: of all that have one
void MainCityBuilding_AddFuncEffectToSpecialBuilding(int buildingType);

// Counts the main menu bar's number from the amount last shown to the current one.
void MainCityBuilding_RunMainMenuBarResIconAction(int resType);
