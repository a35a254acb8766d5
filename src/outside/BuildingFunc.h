#pragma once

// The menu that a tapped building of the city offers.

enum : int { kNoButton = 0, kUpgradeButton = 1, kFunctionButton = 2 };
void BuildingFunc_Menu_SetNeedFocusMenuType(int button);  // which the next menu highlights

void Event_ScaleEndOpenBuildMenu(int posID);  // the camera has arrived at the building of that place
void BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu();
void StartCloseMainCityBuildPanel();
