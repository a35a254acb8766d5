#pragma once
#include <functional>
#include <string>

#include "host/Action.h"
#include "host/ActorManger.h"

// The bubble: one icon above a building that tells what waits there and opens it. The feature behind it says in its module
// when it shows:
//   Bubble_On(MainCity_Type_Dock, {.icon = "ui_button_sale.png", .tap = Shop_Open, .when = DackShop_CheckNeedSaleNotice});
struct Bubble {
  std::string icon;
  Action tap;
  std::function<bool()> when;
  int place = 1;         // of several at one building, each with its own, the first that wants to shows
  bool unbuilt = false;  // also while the building has no level
};
void Bubble_On(int buildingType, const Bubble& bubble);

zgame::Node MainCityBuilding_CreateFloat(zgame::CMainCityBuilding building);  // the layer that holds it
void MainCityBuilding_Update(const zgame::CMainCityBuilding& building);       // decides anew, once a second for each
// What is forgotten is shown anew by the next update: that of all buildings, or of one.
void MainCityBuilding_ClearLastState();
void MainCityBuilding_ClearTmplatePoint();
void MainCityBuilding_ResetCheckTradePost();
void MainCityBuilding_ResetCheckDiamindCave();
int MainCityBuilding_GetMaxActionPoint();
int MainCityBuilding_GetMiniActionPoint();
void MainCityBuilding_TaskFocusHole();  // points at the cave's bubble, or at the cave
