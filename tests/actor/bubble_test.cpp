/*
 * Tests the bubbles above the buildings of the city: which icon appears in which state, and which
 * request a tap sends. The tests change the account, the queues or a condition of their own, then
 * ask BubbleAt for the icon. Several bubbles can be registered for one building, of which one is
 * shown at a time.
 */
#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/UIManager.h"
#include "actor/Bubbles.h"
#include "actor/FloatLayer.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "support/City.h"
#include "support/Shops.h"

namespace {
// Updates the building itself, so a test sees the effect of a change without simulated time.
// Returns an empty text if the building shows no bubble.
std::string BubbleAt(City& city, int type) {
  const zgame::CMainCityBuilding building = city.at(type);
  MainCityBuilding_Update(building);
  if (!building.GetTopFloatState(enMainCityTopFloatFunction)) return "";
  return UI_GetButton(UI_GetNode(building.GetTopFloatLayerNode(), kFunctionPanel), kBubbleButton).getTexture();
}
}  // namespace

TEST(Bubbles, CampShowsTrainedTroops) {
  City city({{MainCity_Type_Barracks}});
  AddTroopProg(1, 0, 1, false, TROOP_INFANTRY, 0);
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Barracks), "");
  // Differs from the call above only in the fourth argument. The bubble appears once that is true,
  // when the troops are trained.
  AddTroopProg(1, 0, 1, true, TROOP_INFANTRY, 0);
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Barracks), "ui_button_Bubble_Infantry.png");
  // Brings the building into view, so that the tap can reach its bubble.
  maincity_SetToCamera(MainCity_Type_Barracks);
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(city.at(MainCity_Type_Barracks).GetTopFloatLayerNode(), kBubbleButton)));
  EXPECT_EQ(city.sent<protocol::SingleInt32>(TROOP_COLLECT_REQ).id(), 1);
  GetProgManager().RemoveProgDataByType(enProgType_Troops);
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Barracks), "");
}

TEST(Bubbles, TheCampaignNeedsActionPoints) {
  City city({{MainCity_Type_Dungeon}});
  // One point below the minimum shows nothing. The minimum itself is enough.
  city.own(RES_ACTION, MainCityBuilding_GetMiniActionPoint() - 1);
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Dungeon), "");
  city.own(RES_ACTION, MainCityBuilding_GetMiniActionPoint());
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Dungeon), "ui_button_Fight_here.png");
}

TEST(Bubbles, DamagedWallsBurn) {
  City city({{MainCity_Type_Walls, 3}});
  GetAccountData().SetIntParam(Account::CityEndureMax, 100);
  GetAccountData().SetIntParam(Account::CityEndure, 40);
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Walls), "ui_button_repair.png");
  EXPECT_TRUE(city.at(MainCity_Type_Walls).IsBurning());
  // More than the maximum of 100 counts as undamaged. Both the bubble and the fire have to go.
  GetAccountData().SetIntParam(Account::CityEndure, 1'000'000);
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Walls), "");
  EXPECT_FALSE(city.at(MainCity_Type_Walls).IsBurning());
}

// The released game has external pages instead of the stand-in pages. These bubbles must not depend on stand-in pages.
TEST(Bubbles, ShowWithExternalPages) {
  // Declared before the city, so it is set up first and destroyed last.
  const Shops shops;
  City city({{MainCity_Type_Barracks},
             {MainCity_Type_Hospital},
             {MainCity_Type_Temple},
             {MainCity_Type_Walls},
             {MainCity_Type_Billboard}});
  AddTroopProg(1, 0, 1, true, TROOP_INFANTRY, 0);
  GetAccountData().GetRepairInfo().Make(1);
  // The temple shows its bubble for unused talent points. The billboard needs no preparation at
  // all.
  GetAccountData().SetIntParam(Account::TalentPoint, 2);
  GetAccountData().SetIntParam(Account::CityEndureMax, 100);
  for (const auto& [building, icon] : {std::pair{MainCity_Type_Barracks, "ui_button_Bubble_Infantry.png"},
                                       {MainCity_Type_Hospital, "ui_button_Treat.png"},
                                       {MainCity_Type_Temple, "ui_button_Bubble_Power.png"},
                                       {MainCity_Type_Walls, "ui_button_repair.png"},
                                       {MainCity_Type_Billboard, "ui_button_Bubble_DoTasks.png"}})
    EXPECT_EQ(BubbleAt(city, building), icon);
}

TEST(Bubbles, BuildingShowsItsFirstActiveBubble) {
  City city({{MainCity_Type_Senate}});
  std::map<int, bool> wants;
  // Registers three bubbles whose conditions look up their own entry in wants. The place is
  // captured by value because the loop variable is gone when the condition runs, while wants lives
  // until the end of the test.
  for (const int place : {1, 2, 3})
    Bubble_On(MainCity_Type_Senate,
              {.icon = std::to_string(place), .tap = [] {}, .when = [&, place] { return wants[place]; }, .place = place});
  // The lowest place whose condition holds is shown. With 1 and 3 active, 1 is shown, and adding 2
  // changes nothing. When 1 ends, 2 takes over, then 3.
  for (const auto& [place, wanted, shown] : std::initializer_list<std::tuple<int, bool, const char*>>{
           {3, true, "3"}, {1, true, "1"}, {2, true, "1"}, {1, false, "2"}, {2, false, "3"}, {3, false, ""}}) {
    wants[place] = wanted;
    EXPECT_EQ(BubbleAt(city, MainCity_Type_Senate), shown);
  }
  // A bubble without a condition is always active. It can be seen here because the loop has left
  // the other three inactive.
  Bubble_On(MainCity_Type_Senate, {.icon = "always", .tap = [] {}});
  EXPECT_EQ(BubbleAt(city, MainCity_Type_Senate), "always");
}

TEST(Bubbles, AreUpdatedByTheCity) {
  City city({{MainCity_Type_Stable}});
  AddTroopProg(1, 0, 1, true, TROOP_CAVALRY, 0);
  // BubbleAt isn't used here, since it would update the building itself. The city has to do this
  // on its own within 1.1 s.
  city.run(1.1);
  EXPECT_TRUE(city.at(MainCity_Type_Stable).GetTopFloatState(enMainCityTopFloatFunction));
}
