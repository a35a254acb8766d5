#pragma once
#include "host/ActorManger.h"

// The progress bars at the city's buildings: one row for each running queue.
void MainCityBuilding_AddMainCityBuildingProgress(const zgame::CZGBaseData& progData, bool needClean = false);
void MainCityBuilding_ClearAllBuildingProgress(int buildingType = 0);  // 0 for all buildings
void MainCityBuilding_RefreshProgress(int buildingType = 0);  // shows the current progress records; 0 for all buildings
void MainCityBuilding_PerClear();
void MainCity_OnLineTimeEnd();

// Effects that show whether a building is busy or idle.
void MainCityBuilding_AddEmptyEffectToSpecialBuilding(int buildingType = 0);  // 0 for all except the titan hospital
void MainCityBuilding_AddFuncEffectToSpecialBuilding(int buildingType);

// Animates a number in the main menu bar, from the amount shown last to the current one.
void MainCityBuilding_RunMainMenuBarResIconAction(int resType);
