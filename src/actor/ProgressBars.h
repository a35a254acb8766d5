#pragma once
#include "host/ActorManger.h"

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
