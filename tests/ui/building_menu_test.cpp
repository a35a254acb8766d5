/*
 * Plays the city's building menu through taps on its controls. Each test sets up a city, taps a
 * building, goes through the pages that open and reads the request that the game sent. The order
 * matters, since a control can be tapped only after its page has opened.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/building.pb.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

namespace {
const char* const kMenu = "UI/BuildingFuncNewMenu";
// These numbers find the controls on their pages: the first two are on the menu, kStart is on the
// page behind it and kUse in a row of the item list.
enum { kUpgrade = 3, kSpeedUp = 4, kStart = 9, kUse = 10 };

bool Tap(const char* page, int control) { return zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName(page), control)); }
}  // namespace

TEST(BuildingMenu, ATappedBuildingIsUpgraded) {
  City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Stable}});
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1'000'000);
  ASSERT_TRUE(zgame::Screen_Tap(city.at(MainCity_Type_Stable).GetTouchWidget())) << "the player scrolls there";
  ASSERT_TRUE(Tap(kMenu, kUpgrade));
  EXPECT_FALSE(UI_HasPageLayer(kMenu));
  ASSERT_TRUE(Tap("UI/BuildingLvup", kStart));
  EXPECT_EQ(city.sent<protocol::BuildingUpgradeInfo>(BUILDING_UPGRADE_REQ).id(), City::id(MainCity_Type_Stable));
}

TEST(BuildingMenu, AFreePlaceIsBuiltOn) {
  City city({{MainCity_Type_Senate, 5}});
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1'000'000);
  city.enter();
  ASSERT_TRUE(zgame::Screen_Tap(city.at(MainCity_Type_Agora).GetTouchWidget()));
  ASSERT_TRUE(Tap(kMenu, kUpgrade));
  ASSERT_TRUE(Tap("UI/BuildingLvup", kStart));
  // An empty place has no building id yet, so the request carries the negated place, for example
  // -7 for place 7.
  EXPECT_EQ(city.sent<protocol::BuildingUpgradeInfo>(BUILDING_UPGRADE_REQ).id(), -City::place(MainCity_Type_Agora));
}

TEST(BuildingMenu, ARunningBuildIsSpedUp) {
  City city({{MainCity_Type_Senate, 5, BSTATUS_UPGRADE}});
  constexpr int kMinute = 301;
  GetAccountData().UpdateProItemData(kMinute, 2);
  GetAccountData().UpdateProItemData(201, 2);  // food saves no time
  const int id = City::id(MainCity_Type_Senate);
  AddBuildingProg(id, zgame::ServerTime(), zgame::ServerTime() + 600'000, false, {}, BSTATUS_UPGRADE);
  ASSERT_TRUE(zgame::Screen_Tap(city.at(MainCity_Type_Senate).GetTouchWidget()));
  ASSERT_TRUE(Tap(kMenu, kSpeedUp));
  const ListView items = UI_GetListView(UI_GetPageLayerByName("UI/ui_SpeedUpList"), 6);
  // Two kinds of items are owned, but just the one that saves time may be listed.
  ASSERT_EQ(items.getItemsCount(), 1);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(items.getItem(0), kUse)));
  const auto use = city.sent<protocol::UseItemInfo>(USE_ITEM_REQ);
  EXPECT_EQ(use.itemid(), kMinute);
  EXPECT_EQ(use.param(), "SpeedUp#1#" + std::to_string(id));
}
