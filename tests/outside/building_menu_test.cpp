/*
 * Opens the menus of city buildings, taps their buttons and checks which requests go to the server
 * and which pages appear. Most tests set up a City with chosen buildings and levels, then change
 * its state with own(), put() and delivered messages. A test that needs real answers plays an
 * Online game instead. An upgrade takes two steps: the menu button opens the upgrade page, and
 * only the button on that page sends the request.
 */
#include "Cinematic/SpecialFunctions.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/Attention.h"
#include "UISystem/UIManager.h"
#include "actor/ProgressBars.h"
#include "gamestate/Ways.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/BuildingFunc.h"
#include "outside/BuildingLvup.h"
#include "outside/Harvest.h"
#include "protobuf/building.pb.h"
#include "protobuf/item.pb.h"
#include "support/City.h"
#include "support/Online.h"

namespace {
// Converts to false while no menu is open, which the tests use to check that a menu has closed.
Node Menu() { return zgame::CZGUtils::GetCurrentControlPanel(); }
// Node 64 of the menu holds the buttons, which are found by tag. The result tells whether the
// button took the tap.
bool Choose(int button) { return zgame::Screen_Tap(UI_GetButton(UI_GetNode(Menu(), 64), button)); }
// Moves the camera to the building, so that a tap can reach it and its menu.
void LookAt(City& city, int type) {
  GetGameLogicManager().GetCurGameMapLevel().SetToCamera(city.at(type).GetNode().getPosition(), false);
}
}  // namespace

TEST(BuildingMenu, BuildsOnATappedBuildingSite) {
  City city({{MainCity_Type_Senate, 5}});
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1000);
  // The site depends on the resources the player owns, so it is refreshed after they are added.
  maincity_refreshBuildingCanBuild();
  LookAt(city, MainCity_Type_Agora);
  ASSERT_TRUE(zgame::Screen_Tap(city.at(MainCity_Type_Agora).GetTouchWidget()));
  // Exactly one sound shows that one tap selected the site only once.
  EXPECT_EQ(std::ranges::count(zgame::Notes(), "playEffect Sfx_Select_Agora.ogg"), 1);
  EXPECT_TRUE(Choose(309));
  EXPECT_FALSE(city.wasSent(BUILD_REQ)) << "the build started before the player saw the price";
  EXPECT_TRUE(city.tap("UI/BuildingLvup", "Upgrade"));
  EXPECT_EQ(city.sent<protocol::BuildReqInfo>(BUILD_REQ).buildtype(), MainCity_Type_Agora);
  EXPECT_FALSE(Menu());
}

TEST(BuildingMenu, SenateUpgradeNeedsResourcesAndBuildings) {
  City city({{MainCity_Type_Senate, 7}});
  LookAt(city, MainCity_Type_Senate);
  Event_ScaleEndOpenBuildMenu(City::place(MainCity_Type_Senate));
  ASSERT_TRUE(Choose(310));
  // The same button object is tapped before and after the needs are met, so the open page must
  // update it in place.
  const Button upgrade = UI_GetButton(UI_GetPageLayerByName("UI/BuildingLvup"), 57);
  EXPECT_FALSE(zgame::Screen_Tap(upgrade));
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1000000);
  city.put({MainCity_Type_Walls, 20});
  city.put({MainCity_Type_Library, 20});
  // Tells the open page about the change. Without a message it has no reason to check its needs
  // again.
  city.deliver(SYNC_RES_NTF);
  EXPECT_TRUE(zgame::Screen_Tap(upgrade));
  EXPECT_EQ(city.sent<protocol::BuildingUpgradeInfo>(BUILDING_UPGRADE_REQ).id(), City::id(MainCity_Type_Senate));
  EXPECT_FALSE(UI_HasPageLayer("UI/BuildingLvup"));
  EXPECT_TRUE(UI_HasPageLayer("UI/pleaserate"));
}

TEST(BuildingMenu, OffersASecondBuilderWhenNoneIsFree) {
  // secondBuilds is 1 if the second builder is busy too. hiredFor is the rest of the hire in
  // milliseconds: 0 means never hired, and a negative value means the hire is over. The last two
  // fields tell whether the upgrade begins and whether the game offers to hire.
  const struct {
    const char* name;
    int secondBuilds;
    int64_t hiredFor;
    bool begins, offers;
  } cases[] = {{"not hired", 0, 0, false, true},
               {"hired and idle", 0, 1000, true, false},
               {"hire has expired", 0, -1000, false, true},
               {"also busy", 1, 1000, false, false}};
  for (const auto& [name, secondBuilds, hiredFor, begins, offers] : cases) {
    SCOPED_TRACE(name);
    City city({{MainCity_Type_Senate, 20}, {MainCity_Type_Library}, {MainCity_Type_Market}, {MainCity_Type_Granary, 3}});
    for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1000000);
    const int64_t now = zgame::ServerTime();
    protocol::BuildProgNtfInfo builds;
    // Entry 0 keeps the first builder busy at the library. In the case "also busy" the loop runs
    // twice, and entry 1 occupies the second builder at the market.
    for (int i = 0; i <= secondBuilds; ++i) {
      protocol::BuildingProgInfo& build = *builds.add_progs();
      build.set_id(City::id(i ? MainCity_Type_Market : MainCity_Type_Library));
      build.set_progstart(now);
      build.set_progend(now + 600'000);
      build.set_issecondprog(i);
    }
    // The hire began 10 s ago. With hiredFor at -1000 it ended one second ago, and with 0 both
    // fields stay unset.
    if (hiredFor) {
      builds.set_secondprogstart(now - 10'000);
      builds.set_secondprogend(now + hiredFor);
    }
    city.deliver(BUILD_PROG_NTF, builds);
    // The granary isn't being built, and resources and senate suffice, so only the builders decide
    // the outcome.
    BuildingLvup_OpenLvupPage(MainCity_Type_Granary);
    ASSERT_TRUE(city.tap("UI/BuildingLvup", "Upgrade"));
    EXPECT_EQ(city.wasSent(BUILDING_UPGRADE_REQ), begins);
    EXPECT_EQ(UI_HasPageLayer("UI/ui_messageBox"), offers);
    // The tip is for the case where hiring can't help: nothing begins and nothing is offered. Of
    // the four cases only "also busy" gives true here.
    EXPECT_EQ(UI_HasPageLayer("UI/UI_Tips"), !begins && !offers);
  }
}

TEST(BuildingMenu, EnablesTheUpgradeWhenTheLastItemArrives) {
  City city({{MainCity_Type_Senate, 20}, {MainCity_Type_Walls, 20}, {MainCity_Type_Library, 20}});
  for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1000000);
  // Resources, walls and library already suffice, so the refusal below can only come from the
  // missing item.
  BuildingLvup_OpenLvupPage(MainCity_Type_Senate);
  EXPECT_FALSE(city.tap("UI/BuildingLvup", "Upgrade"));
  protocol::UserItems bought;
  bought.add_items()->set_id(811);
  bought.mutable_items(0)->set_amount(5);
  // The page is already open when the five items arrive, so this message alone must enable the
  // button.
  city.deliver(ITEM_UPDATE_NTF, bought);
  EXPECT_TRUE(city.tap("UI/BuildingLvup", "Upgrade"));
}

// Guides find the buttons by their tags, so each choice must be on the expected button.
TEST(BuildingMenu, FunctionsMoveUpAtTheHighestLevel) {
  City city({{MainCity_Type_Hospital, 20}});
  const int place = City::place(MainCity_Type_Hospital);
  // Opens the menu anew on each call, so it shows the current state. Joining the visible captions
  // in a fixed order of buttons checks their number and their sequence with one comparison.
  const auto captions = [&] {
    Event_ScaleEndOpenBuildMenu(place);
    std::string all;
    for (int button : {310, 311, 305})
      if (const Button shown = UI_GetButton(Menu(), button); shown.isVisible()) all += shown.getTitleText() + " ";
    return all;
  };
  EXPECT_EQ(captions(), "LC_COMMON_Upgrade LC_BUILD_Menu_Heal LC_BUILD_Menu_Revive ");
  // While a build runs, the first button speeds it up instead of starting an upgrade.
  AddBuildingProg(City::id(MainCity_Type_Hospital), 0, zgame::ServerTime() + 3'600'000, false, {}, 0);
  EXPECT_EQ(captions(), "LC_COMMON_Speed_Up LC_BUILD_Menu_Heal LC_BUILD_Menu_Revive ");
  // The running build has to go first, or the menu would still offer to speed it up at level 21.
  GetProgManager().RemoveProgDataByType(enProgType_Build);
  city.put({MainCity_Type_Hospital, 21});
  EXPECT_EQ(captions(), "LC_BUILD_Menu_Heal LC_BUILD_Menu_Revive ");
}

TEST(BuildingMenu, SpeedsUpARunningBuild) {
  City city({{MainCity_Type_Senate, 5, BSTATUS_UPGRADE}});
  constexpr int kMinute = 301;
  GetAccountData().UpdateProItemData(kMinute, 2);
  GetAccountData().UpdateProItemData(201, 2);  // food can't speed up a build
  const int id = City::id(MainCity_Type_Senate);
  AddBuildingProg(id, zgame::ServerTime(), zgame::ServerTime() + 600'000, false, {}, BSTATUS_UPGRADE);
  MainCityBuilding_RefreshProgress();
  ASSERT_TRUE(zgame::Screen_Tap(city.at(MainCity_Type_Senate).GetTouchWidget()));
  // The button that otherwise upgrades now opens the list of items, because a build is running.
  ASSERT_TRUE(Choose(310));
  const ListView items = UI_GetListView(UI_GetPageLayerByName("UI/ui_SpeedUpList"), 6);
  ASSERT_EQ(items.getItemsCount(), 1);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetButton(items.getItem(0), 10)));
  // The server hasn't answered the first tap yet, so the button itself must refuse the second one.
  EXPECT_FALSE(zgame::Screen_Tap(UI_GetButton(items.getItem(0), 10))) << "one tap used two items";
  const auto use = city.sent<protocol::UseItemInfo>(USE_ITEM_REQ);
  EXPECT_EQ(use.itemid(), kMinute);
  EXPECT_EQ(use.param(), "SpeedUp#1#" + std::to_string(id));

  // The build takes 600 s. After 299 s there are 301 s left and the list stays. Two seconds later
  // 299 s are left, less than five minutes, so the build can be finished free and the list must
  // close.
  city.run(299);
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_SpeedUpList"));
  city.run(2);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_SpeedUpList")) << "offers items although the build can be finished free";
}

TEST(BuildingMenu, ShowsWhatABuildingStillNeeds) {
  City city({{MainCity_Type_Senate, 5}});
  // The city has no such building yet, so the page lists what is missing. The first row leads to
  // the senate.
  Util_FocusMCBuildMenu(MainCity_Type_TitanHospital, kFunctionButton);
  const ListView needed = UI_GetListView(UI_GetPageLayerByName("UI/BuildingLvup"), "Requirements");
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(needed.getItem(0), "More")))
      << "can't open the senate, which needs a higher level";

  Util_FocusMCBuildMenu(MainCity_Type_Agora, kFunctionButton);
  EXPECT_FALSE(city.tap("UI/BuildingLvup", "Upgrade")) << "can build without food";
  city.own(RES_FOOD, 60);
  // Food is already at 60, so wood decides: 59 is refused and exactly 60 is enough. The refused
  // amount comes first because the accepted tap sends the request.
  for (const int wood : {59, 60}) {
    city.own(RES_WOOD, wood);
    city.deliver(SYNC_RES_NTF);
    EXPECT_EQ(city.tap("UI/BuildingLvup", "Upgrade"), wood == 60);
  }
  // A new building has no ID yet, so the request names its place.
  EXPECT_EQ(city.sent<protocol::BuildReqInfo>(BUILD_REQ).pos(), City::place(MainCity_Type_Agora));

  Util_FocusMCBuildMenu(MainCity_Type_Trade, kFunctionButton);
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
  // The menu may open later than the tip, so the test waits for it. The cast turns the node into
  // the result that the condition needs.
  EXPECT_TRUE(city.until([] { return bool(Menu()); }, 5));
}

TEST(BuildingMenu, ClosesWithTheBackKey) {
  City city({{MainCity_Type_Senate, 5}});
  Event_ScaleEndOpenBuildMenu(City::place(MainCity_Type_Senate));
  ASSERT_TRUE(Menu());
  // The menu must use up the key press, or the same press would go on to the question about
  // quitting.
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_FALSE(Menu());
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox")) << "the back key also asked whether to quit the game";
}

TEST(BuildingMenu, ShowsATipForBuildingsWithoutFunctions) {
  City city({{MainCity_Type_Flag, 1}});
  Event_ScaleEndOpenBuildMenu(City::place(MainCity_Type_Flag));
  EXPECT_FALSE(Menu());
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}

TEST(BuildingMenu, ShowsATipWhenNoCityTaskIsLeft) {
  City city;
  // Takes the building types as consecutive numbers and puts each at level 21, the highest, so
  // that no upgrade is left to recommend.
  for (int type = MainCity_Type_Agora; type <= MainCity_Type_TitanHospital; ++type) city.put({type, 21});
  Harvest_Res_EventOpenBillBoard();
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}

// The second build is a new building. It has no ID yet, so the purchase can't start the build: the player taps again.
TEST(BuildingMenu, HiredSecondBuilderStartsASecondBuild) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  // Makes a condition for until(). The inner function copies count, since it outlives the call
  // that made it.
  const auto builds = [](int count) { return [=] { return GetProgManager().GetProgDataCount(enProgType_Build) == count; }; };
  BuildingLvup_OpenLvupPage(MainCity_Type_Agora);
  ASSERT_TRUE(game.tap("UI/BuildingLvup", "Upgrade"));
  ASSERT_TRUE(game.until(builds(1)));
  BuildingLvup_OpenLvupPage(MainCity_Type_Stable);
  ASSERT_TRUE(game.tap("UI/BuildingLvup", "Upgrade"));
  game.run(1);
  // "Right" hires the second builder. The game then runs on so that the hire is known before the
  // next tap on "Upgrade".
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/BuildingLvup", "Upgrade"));
  EXPECT_TRUE(game.until(builds(2)));
}

// At the highest level there is no upgrade, and the functions move to other buttons.
TEST(BuildingMenu, GuidesFindFunctionsAtEveryLevel) {
  const struct {
    int building;
    bool (*pointAt)(const GuideParameters&);
    const char* caption;
  } functions[] = {{MainCity_Type_Library, GuideSpecialFunction_GuideScript_38_1, "LC_BUILD_Menu_Titans"},
                   {MainCity_Type_Tower, GuideSpecialFunction_GuideScript_38_3, "LC_COMMON_View"},
                   {MainCity_Type_Hospital, Guide_SpecialProcessFunc_VahallaFocus, "LC_BUILD_Menu_Revive"}};
  for (const auto& [building, pointAt, caption] : functions) {
    // Level 20 still has an upgrade button and level 21 doesn't, so the same function sits on
    // different buttons.
    for (const int level : {20, 21}) {
      City city({{building, level}});
      LookAt(city, building);
      Event_ScaleEndOpenBuildMenu(City::place(building));
      // until() calls the guide function again until it reports success. The capture gets its own
      // initializer because C++17 can't capture a structured binding directly.
      ASSERT_TRUE(city.until([pointAt = pointAt] { return pointAt({}); }, 5)) << caption << level;
      int pointed = 0;
      for (const int button : {305, 309, 310, 311}) {
        const Button choice = UI_GetButton(UI_GetNode(Menu(), 64), button);
        // The guide marks its button with a ring as a child node. Counting the rings catches a
        // second marked button, and the caption shows whether the right one was marked.
        if (!choice.getChildByTag(kFocusRing)) continue;
        ++pointed;
        EXPECT_EQ(choice.getTitleText(), GetGameTextChar(caption)) << level;
      }
      EXPECT_EQ(pointed, 1) << caption << level;
    }
  }
}
