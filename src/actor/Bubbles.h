#pragma once
#include <functional>
#include <string>

#include "host/Action.h"
#include "host/ActorManger.h"

// A bubble is the icon above a city building that shows what the player can do there. A tap on it runs `tap`. Register it in
// the feature's MODULE:
//   Bubble_On(MainCity_Type_Dock, {.icon = "ui_button_sale.png", .tap = Shop_Open, .when = DackShop_CheckNeedSaleNotice});
struct Bubble {
  std::string icon;
  Action tap;
  std::function<bool()> when = [] { return true; };
  int place = 1;         // the active bubble with the lowest number is shown; each bubble of a building needs its own number
  bool unbuilt = false;  // shown even if the building isn't built yet
};
void Bubble_On(int buildingType, const Bubble& bubble);

// Creates the floating layer of a building (actor/FloatLayer.h).
zgame::Node MainCityBuilding_CreateFloat(zgame::CMainCityBuilding building);
// Shows or hides the bubble; runs every second for each building.
void MainCityBuilding_Update(const zgame::CMainCityBuilding& building);
// Let the next update show the bubble again, for all buildings or for one.
void MainCityBuilding_ClearLastState();
void MainCityBuilding_ClearTmplatePoint();
void MainCityBuilding_ResetCheckTradePost();
void MainCityBuilding_ResetCheckDiamindCave();
int MainCityBuilding_GetMaxActionPoint();
int MainCityBuilding_GetMiniActionPoint();
void MainCityBuilding_TaskFocusHole();  // points at the cave's bubble, or at the cave if it has none
