#pragma once
#include <functional>
#include <string>

#include "host/Action.h"
#include "host/ActorManger.h"

// A bubble is the icon above a city building that shows what the player can do there, and opens it. Register it in the
// feature's MODULE:
//   Bubble_On(MainCity_Type_Dock, {.icon = "ui_button_sale.png", .tap = Shop_Open, .when = DackShop_CheckNeedSaleNotice});
struct Bubble {
  std::string icon;
  Action tap;
  std::function<bool()> when;
  int place = 1;  // of several active bubbles, the building shows the one with the lowest number; each needs a different one
  bool unbuilt = false;  // shown even if the building isn't built yet
};
void Bubble_On(int buildingType, const Bubble& bubble);

// Creates the floating layer, which holds the bubble.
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
void MainCityBuilding_TaskFocusHole();  // highlights the cave's bubble, or the cave if it has none
