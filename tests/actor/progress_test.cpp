/*
 * Puts building queues into a test city and checks what the interface makes of them. The queue
 * tests add entries with times relative to the server clock, call MainCityBuilding_RefreshProgress
 * to turn them into rows, floating states and effects, and let time pass with run before they read
 * the widgets again. The last test leaves the queues aside and follows a counting number in the
 * main menu bar.
 */
#include "Enum/Actor.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "actor/ProgressBars.h"
#include "host/Clock.h"
#include "outside/BuildingFunc.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "support/City.h"

namespace {
constexpr int kList = 129, kBar = 41, kCountdown = 43, kHelps = 787;
constexpr int64_t kHour = 3'600'000;

struct Bars : City {
  using City::City;
  ListView rows(int type) { return UI_GetListView(at(type).GetProgressLayer(), kList); }
  bool finishesFree(int type) { return at(type).GetTopFloatState(enMainCityTopFloatFinish); }
};
// The upgrade began an hour ago and ends left milliseconds from now. With left at 0 it is just
// over, and with -kHour its end equals its start.
zgame::CZGBaseData Build(int type, int64_t left) {
  const int64_t now = zgame::ServerTime();
  return AddBuildingProg(City::id(type), now - kHour, now + left, false, AllianceHelpTimes{3, 10}, BSTATUS_UPGRADE);
}
}  // namespace

TEST(Progress, LastMinutesOfABuildAreFree) {
  Bars city({{MainCity_Type_Senate, 3, BSTATUS_UPGRADE}});
  GetAccountData().SetInt64Param(Account::MaxFreeTime, 60'000);
  // 62 s remain and the last 60 s are free, so finishing becomes free after 2 s: not yet at 1.5 s,
  // but at 2.5 s.
  Build(MainCity_Type_Senate, 62'000);
  MainCityBuilding_RefreshProgress();
  // Repeating the refresh must not add a second row for the same queue.
  MainCityBuilding_RefreshProgress();
  ASSERT_EQ(city.rows(MainCity_Type_Senate).getItemsCount(), 1);
  const Node row = city.rows(MainCity_Type_Senate).getItem(0);
  EXPECT_NEAR(UI_GetTextBMFont(row, kCountdown).getRemainTime(), 62, 0.1);
  EXPECT_EQ(UI_GetText(row, kHelps).getString(), "3/10");
  city.run(1.5);
  EXPECT_FALSE(city.finishesFree(MainCity_Type_Senate));
  city.run(1);
  EXPECT_TRUE(city.finishesFree(MainCity_Type_Senate));
  const double filled = UI_GetLoadingBar(row, kBar).getPercent();
  // The whole queue lasts 3662 s. If the bar follows the elapsed time, 30 s move it from about
  // 98.4 to 99.2 percent.
  city.run(30);
  EXPECT_GT(UI_GetLoadingBar(row, kBar).getPercent(), filled) << "the progress bar stopped";
}

TEST(Progress, ExpiredBuildCanBeFinishedFree) {
  Bars city({{MainCity_Type_Senate, 3, BSTATUS_UPGRADE}});
  Build(MainCity_Type_Senate, -kHour);
  MainCityBuilding_RefreshProgress();
  EXPECT_EQ(UI_GetTextBMFont(city.rows(MainCity_Type_Senate).getItem(0), kCountdown).getRemainTime(), 0);
  EXPECT_TRUE(city.finishesFree(MainCity_Type_Senate));
}

TEST(Progress, BuildingMenuHidesOnlyItsOwnFloatingLayer) {
  for (const int menu : {MainCity_Type_Senate, MainCity_Type_Library}) {
    Bars city({{MainCity_Type_Senate}, {MainCity_Type_Library, 3, BSTATUS_UPGRADE}});
    // The menu opens before the queue exists, so the refresh that adds the floating state has to
    // respect a menu that is already open.
    Event_ScaleEndOpenBuildMenu(City::place(menu));
    Build(MainCity_Type_Library, 0);
    MainCityBuilding_RefreshProgress();
    EXPECT_EQ(city.at(MainCity_Type_Library).GetTopFloatLayerNode().isVisible(), menu == MainCity_Type_Senate);
  }
}

TEST(Progress, QueueWithoutABuildingIsNotShown) {
  Bars city({{MainCity_Type_Senate}});
  // This city has no library, so its queue has no building to appear at.
  Build(MainCity_Type_Library, kHour);
  // A number of helps without a queue.
  ProgManager_AddAllianceHelpTimes(PROG_BUILDING << 16 | City::id(MainCity_Type_Senate), {1, 5});
  MainCityBuilding_RefreshProgress();
  EXPECT_EQ(city.rows(MainCity_Type_Senate).getItemsCount(), 0);
}

TEST(Progress, TrainedTroopsAreAnnouncedOnce) {
  Bars city({{MainCity_Type_Barracks}});
  const int64_t now = zgame::ServerTime();
  zgame::CZGBaseData training = AddTroopProg(1, now - 1000, now + 1000, false, TROOP_INFANTRY, 0).first;
  zgame::ZGProperty troop = zgame::ZGProperty::create();
  troop.SetInt("ArmyType", 1);
  zgame::CFightUserData(training).AddProArmyList(troop);
  MainCityBuilding_RefreshProgress();
  EXPECT_EQ(city.rows(MainCity_Type_Barracks).getItemsCount(), 1);
  // The training ends 1 s after now. 1.1 s pass that moment, and 5 s more outlast the
  // announcement.
  city.run(1.1);
  EXPECT_TRUE(UI_HasPageLayer("UI/Building_complete"));
  city.run(5);
  EXPECT_FALSE(UI_HasPageLayer("UI/Building_complete"));

  // The same queue arrives again, now with true as its fourth argument, and must produce neither a
  // row nor another announcement.
  AddTroopProg(1, now - 1000, now + 1000, true, TROOP_INFANTRY, 0);
  MainCityBuilding_RefreshProgress();
  EXPECT_EQ(city.rows(MainCity_Type_Barracks).getItemsCount(), 0);
  EXPECT_FALSE(UI_HasPageLayer("UI/Building_complete"));
}

TEST(Progress, BusyAndIdleBuildingsHaveDifferentEffects) {
  Bars city({{MainCity_Type_Library}, {MainCity_Type_Hospital}, {MainCity_Type_BathHouse, 10}});
  const auto effect = [&](int type) { return city.at(type).GetEmptyParticle(); };
  EXPECT_EQ(effect(MainCity_Type_Library), "UI_building_idle.bin");
  EXPECT_EQ(effect(MainCity_Type_BathHouse), "") << "shows the idle effect before summoning is unlocked";
  AddResearchProg(1, zgame::ServerTime(), zgame::ServerTime() + kHour, false, 0, 1);
  AddRepairProg(1, zgame::ServerTime(), zgame::ServerTime() + kHour, false);
  MainCityBuilding_RefreshProgress();
  EXPECT_EQ(effect(MainCity_Type_Library), "UI_building_research.bin");
  EXPECT_EQ(effect(MainCity_Type_Hospital), "UI_hospital_GreenRing.bin");
}

TEST(Progress, NumbersCountFromThePreviousAmount) {
  Bars city;
  MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
  // The count starts at 100 and ends at 300. Halfway, after 1 s, it is near 200, and after 2.1 s
  // the text must be exactly the final amount.
  g_Harvest_Res_PerNum[RES_FOOD] = 100;
  city.own(RES_FOOD, 300);
  MainCityBuilding_RunMainMenuBarResIconAction(RES_FOOD);
  const TextBMFont food = UI_Find<TextBMFont>(UI_GetPageLayerByName("UI/ui_mainmenubar"), 48);
  city.run(1);
  EXPECT_NEAR(std::stod(food.getString()), 200, 5);
  city.run(1.1);
  EXPECT_EQ(food.getString(), "300");
}
