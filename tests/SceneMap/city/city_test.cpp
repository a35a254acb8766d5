/*
 * Checks the maincity_ functions against a City with chosen buildings, resources and queues. The
 * tests change the player's data first and then call a refresh, check or open function, because
 * the scene takes up new data at a refresh. Results are read from the building actors, the level
 * signs, the log of notes and the requests sent to the server. Taps on the screen cover the way
 * from a button to its request.
 */
#include "SceneMap/city/MainCity.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/SenateLevelUp.h"
#include "UISystem/UIManager.h"
#include "actor/FloatLayer.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "protobuf/building.pb.h"
#include "support/City.h"
#include "support/Tables.h"

namespace {
constexpr int64_t kMinute = 60'000;

// Compares the whole note, including a number at its end, and returns how often it was logged.
int64_t Notes(const std::string& note) { return std::count(zgame::Notes().begin(), zgame::Notes().end(), note); }
// The queue began a minute ago, so even with 0 milliseconds left it has a valid span and ends
// right now.
void AddBuild(int type, int64_t millisecondsLeft) {
  AddBuildingProg(City::id(type), zgame::ServerTime() - kMinute, zgame::ServerTime() + millisecondsLeft, false, {}, 0);
}
// Changes only the amounts. The callers refresh the sites or the level signs afterwards.
void OwnAll(City& city, int64_t amount) {
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, amount);
}
}  // namespace

TEST(MainCity, ShowsBuildingsAndWhatCanBeBuilt) {
  // The library is in the player's data, but with BSTATUS_REMOVED it must get no actor.
  City city({{MainCity_Type_Senate, 5}, {MainCity_Type_Library, 1, BSTATUS_REMOVED}});
  EXPECT_EQ(city.at(MainCity_Type_Senate).GetBuildLevel(), 5);
  EXPECT_FALSE(city.at(MainCity_Type_Library));
  EXPECT_FALSE(city.at(MainCity_Type_Agora)) << "no resources to build it";

  OwnAll(city, 1'000'000);
  maincity_refreshBuildingCanBuild();
  EXPECT_EQ(city.at(MainCity_Type_Agora).GetBuildShowState(), enMainCityBuildingCanBuild);
  // One missing resource is enough to hide the site; wood, iron and coin still stand at 1,000,000.
  city.own(RES_FOOD, 0);
  maincity_refreshBuildingCanBuild();
  EXPECT_FALSE(city.at(MainCity_Type_Agora).GetNode().isVisible());
}

TEST(MainCity, BuildingSiteBecomesABuilding) {
  City city({{MainCity_Type_Senate, 5}});
  OwnAll(city, 1'000'000);
  maincity_refreshBuildingCanBuild();
  // The actor is taken while it is still a site and is used through both refreshes, so a
  // replacement actor would fail the checks below.
  zgame::CMainCityBuilding agora = city.at(MainCity_Type_Agora);

  city.put({MainCity_Type_Agora, 0, BSTATUS_BUILD});
  maincity_refreshCityDisplay(City::id(MainCity_Type_Agora), City::place(MainCity_Type_Agora));
  EXPECT_EQ(agora.GetUniID(), City::id(MainCity_Type_Agora));
  EXPECT_EQ(agora.GetBuildShowState(), enMainCityBuildingNormal);
  EXPECT_TRUE(agora.IsInBuildingEffect());

  // The change from BSTATUS_BUILD to BSTATUS_NORMAL is what ends the construction and plays the
  // finish effect, exactly once.
  city.put({MainCity_Type_Agora, 1, BSTATUS_NORMAL});
  maincity_refreshCityDisplay(City::id(MainCity_Type_Agora), City::place(MainCity_Type_Agora));
  EXPECT_FALSE(agora.IsInBuildingEffect());
  EXPECT_EQ(Notes("PlayBuildingFinishEffect 1"), 1);
  EXPECT_EQ(GetActorManager().FindMainCityBuildingByType(MainCity_Type_Agora), agora) << "no second agora";
}

TEST(MainCity, ChecksTheRequirementsOfABuilding) {
  // The senate is being upgraded during the whole test. Its current level counts all the same, and
  // the status doesn't block the agora.
  City city({{MainCity_Type_Senate, 1, BSTATUS_UPGRADE}});
  // The agora needs a senate of level 2, 60 food and 60 wood.
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(MainCity_Type_Agora, 1), MainCity_LvUpConditionLackBuild1);
  // Now food and wood are both missing, but only the first lack is reported. Buildings are checked
  // before food, and food before wood.
  city.put({MainCity_Type_Senate, 2, BSTATUS_UPGRADE});
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(MainCity_Type_Agora, 1), MainCity_LvUpConditionLackFood);
  city.own(RES_FOOD, 60);
  city.own(RES_WOOD, 59);
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(MainCity_Type_Agora, 1), MainCity_LvUpConditionLackWood);
  city.own(RES_WOOD, 60);
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(MainCity_Type_Agora, 1), MainCity_LvUpConditionOK);
  // Level 99 gives the general reason, although the resources for level 1 are there.
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(MainCity_Type_Agora, 99), MainCity_LvUpConditionOtherReason);
}

TEST(MainCity, ComparesEachResourceWithItsOwnPrice) {
  City city;
  Tables tables;
  // The table is keyed by type and level, and its single row is type 1, level 1. The zeros for
  // both required buildings leave only prices to check. All prices differ, so a resource compared
  // with the wrong price gives a wrong result.
  tables.load(DataFileCityBuildingData, zgame::enDateKeyType_twoKey,
              "Type,Level,Name,INT_PreBuild1Type,INT_PreBuild1Level,INT_PreBuild2Type,INT_PreBuild2Level,INT_FoodReq,"
              "INT_WoodReq,INT_IronReq,INT_CoinReq,INT_Item1Req,INT_Item1ReqCnt,INT_Item2Req,INT_Item2ReqCnt\n"
              "1,1,LC_A,0,0,0,0,10,20,30,40,201,5,211,6\n");
  const struct {
    int resource, amount, lacks;
  } needs[] = {{RES_FOOD, 10, MainCity_LvUpConditionLackFood},
               {RES_WOOD, 20, MainCity_LvUpConditionLackWood},
               {RES_IRON, 30, MainCity_LvUpConditionLackIron},
               {RES_COIN, 40, MainCity_LvUpConditionLackCoin}};
  // The order of the entries must follow the order of the checks. A pass first sets one less than
  // the price, such as 9 of 10 food, and then the exact price, which is enough and lets the next
  // pass reach its own resource.
  for (const auto& need : needs) {
    city.own(need.resource, need.amount - 1);
    EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(1, 1), need.lacks);
    city.own(need.resource, need.amount);
  }
  // Items are checked after the resources. Item 201 is one short of its 5 here, and item 211 is
  // then one short of its 6.
  GetAccountData().UpdateProItemData(201, 4);
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(1, 1), MainCity_LvUpConditionLackItem1);
  GetAccountData().UpdateProItemData(201, 5);
  GetAccountData().UpdateProItemData(211, 5);
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(1, 1), MainCity_LvUpConditionLackItem2);
  GetAccountData().UpdateProItemData(211, 6);
  EXPECT_EQ(maincity_checkBuildingCanBuildOrLvUp(1, 1), MainCity_LvUpConditionOK);
}

TEST(MainCity, LevelSignIsGreenIfTheBuildingCanBeUpgraded) {
  using namespace zgame::CZGUtils;
  City city({{MainCity_Type_Senate, 5}, {MainCity_Type_Agora, 1}, {MainCity_Type_Treater, 1}});
  // Signs are found by place, not by building, so this one can be kept across the refresh.
  const Node sign = GetBuildLvNode(City::place(MainCity_Type_Agora));
  // The city owns no resources yet, so the upgrade isn't possible and the sign is red.
  EXPECT_TRUE(UI_GetNode(sign, kRedSign).isVisible());
  EXPECT_EQ(UI_GetText(sign, kRedLevel).getString(), "1");
  OwnAll(city, 1'000'000);
  maincity_refreshBuildingLvSignInfo();
  EXPECT_TRUE(UI_GetNode(sign, kGreenSign).isVisible());
  EXPECT_FALSE(UI_GetNode(sign, kRedSign).isVisible());
  // The treater stands in the city at level 1 and still shows no level sign.
  EXPECT_FALSE(GetBuildLvNode(City::place(MainCity_Type_Treater)).isVisible());
  EXPECT_FALSE(GetBuildLvNode(City::place(MainCity_Type_Library)).isVisible()) << "there is no library";
}

TEST(MainCity, TapFinishesANearlyCompleteBuildForFree) {
  City city({{MainCity_Type_Senate, 5, BSTATUS_UPGRADE}});
  // One second left is short enough for the free finish.
  AddBuild(MainCity_Type_Senate, 1000);
  maincity_setBuildingShowFreeFinish(city.at(MainCity_Type_Senate));
  // The tap goes to a position on the screen, so the camera must show the senate first.
  maincity_SetToCamera(MainCity_Type_Senate);
  const Node button = UI_GetNode(city.at(MainCity_Type_Senate).GetTopFloatLayerNode(), kFinishPanel);
  // Without a hit there would be no request to read below, so the test stops here on failure.
  ASSERT_TRUE(zgame::Screen_Tap(button));
  EXPECT_EQ(city.sent<protocol::BuildingFreeReq>(BUILDING_FREE_REQ).progid(), City::id(MainCity_Type_Senate));
}

TEST(MainCity, TheGalleryFinishesItsOwnBuildBeforeAStatue) {
  const int statue = 101;
  City city({{MainCity_Type_ArtGallery, 1, BSTATUS_UPGRADE}});
  // The statue exists only in the player's data and has no place in the scene. Its build is
  // finished through the gallery.
  GetAccountData().AddBuildingInfo(City::id(statue), statue, BSTATUS_UPGRADE, 1, 500, 0, 0, 0);
  // The gallery has the upgrade status but no queue yet, so the first call must choose the statue.
  AddBuild(statue, 0);
  maincity_CallFinishOfArtGalleryBuilding();
  EXPECT_EQ(city.sent<protocol::BuildingFreeReq>(BUILDING_FREE_REQ).progid(), City::id(statue));
  // Both queues are present and have run out now, and the gallery's own build must be chosen.
  AddBuild(MainCity_Type_ArtGallery, 0);
  maincity_CallFinishOfArtGalleryBuilding();
  EXPECT_EQ(city.sent<protocol::BuildingFreeReq>(BUILDING_FREE_REQ).progid(), City::id(MainCity_Type_ArtGallery));
}

TEST(MainCity, SenateLevelUpPageShowsRewardsAndNewFeature) {
  City city({{MainCity_Type_Senate, 3}, {MainCity_Type_Hole, 1}});
  maincity_openSenateUpgradePage();
  const Page page = UI_GetPageLayerByName("UI/levelup_notice");
  ASSERT_TRUE(page);
  EXPECT_EQ(UI_GetText(page, 13).getString(), "1");  // marches that are possible at the same time
  EXPECT_TRUE(UI_GetNode(page, 36).isVisible());     // the second of two rewards
  EXPECT_FALSE(UI_GetNode(page, 41).isVisible());
  EXPECT_TRUE(UI_GetNode(page, 58).isVisible());  // a new feature
  // Opening the page also marks the hole in the city with a function float.
  EXPECT_TRUE(city.at(MainCity_Type_Hole).GetTopFloatState(enMainCityTopFloatFunction));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 258)));
  EXPECT_FALSE(UI_HasPageLayer("UI/levelup_notice"));
}
