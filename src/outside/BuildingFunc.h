#pragma once

// The menu of a tapped building in the city.

enum : int { kNoButton = 0, kUpgradeButton = 1, kFunctionButton = 2 };
void BuildingFunc_Menu_SetNeedFocusMenuType(int button);  // the button that the next menu highlights

void Event_ScaleEndOpenBuildMenu(int posID);  // opens the menu of the building on this site
void BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu();
void StartCloseMainCityBuildPanel();
