#pragma once
#include "host/ActorManger.h"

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
