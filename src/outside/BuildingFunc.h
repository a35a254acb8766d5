#pragma once

// The menu that a tapped building of the city offers.

// The button that the next building menu highlights: 0 none, 1 upgrade, 2 function.
void BuildingFunc_Menu_SetNeedFocusMenuType(int button);

void Event_ScaleEndOpenBuildMenu(int posID);  // the camera has arrived at the building of that place
void BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu();
void StartCloseMainCityBuildPanel();
// The button of a building's first or second function, which has another place when nothing is left to upgrade; 0: none.
int BuildingFuncMenu_GetFunctionButton(int buildingType, int function);

// Shows a building's menu in the city, from wherever the player is.
enum : int { kNoButton = 0, kUpgradeButton = 1, kFunctionButton = 2 };
void Util_FocusMCBuildMenu(int buildingType, int highlightedButton = kNoButton);
