// Guides that introduce buildings and their functions.
#include "Cinematic/GuideWriter.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/Waits.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "core/Host.h"
#include "host/AccountData.h"

using namespace cinematic;

namespace {
// These control tags go to tapMenu as the button in a building's menu. kFunction and
// kSecondFunction name different buttons, and which one a building's feature sits on can depend on
// its level, as the two treasure guides at the end show.
constexpr int kBuild = 309, kFunction = 311, kSecondFunction = 305;

// The building is a template argument so that IsMissing<building> is a function without
// parameters, the form that onlyIf gets here as its condition. It reads the account data anew on
// each call.
template <int building>
bool IsMissing() {
  return !GetAccountData().GetBuildingInfoByType(building);
}

// The player has tapped a building site. Shows how to build there, unless the player has already done that.
template <int building>
void Build(GuideWriter& g, const char* text) {
  // The tip and the tap share one condition, so a player who has the building sees neither. The
  // lambda refers to g and text by reference, so it must run before Build returns.
  g.onlyIf(IsMissing<building>, [&] {
    g.tip({text});
    g.tapMenu(building, kBuild);
  });
}

// Shows how to draw a treasure. At the building's top level, another button of its menu opens the treasures.
void DrawTreasure(GuideWriter& g, int button) {
  constexpr char kTreasures[] = "UI/Ui_Halidom_Main", kDraw[] = "UI/Ui_Halidom_Lottery";
  // The first tap opens the treasure page and the second one, on that page, opens the page for the
  // draw. Only the first depends on the button.
  g.tapMenu(MainCity_Type_ArtGallery, button, {.opens = kTreasures});
  g.tap({kTreasures, {20111, 1, 1}}, {.opens = kDraw});
  // The event is reset before the tap that sets off the draw and awaited after it, so an earlier
  // draw can't end the guide too soon.
  g.reset(Cinematic_WaitingEvent_HalidomLotteryEnd);
  g.tap({kDraw, {239, 270}});
  g.await(Cinematic_WaitingEvent_HalidomLotteryEnd);
}
}  // namespace

GUIDE(16, Buliding_Library) { Build<MainCity_Type_Library>(g, "LC_TUT_Library_2"); }
GUIDE(18, Buliding_TradingPost) { Build<MainCity_Type_Trade>(g, "LC_TUT_Newguide_guide_1_22"); }
GUIDE(20, Buliding_Granary) { Build<MainCity_Type_Granary>(g, "LC_TUT_Granary _2"); }

// ---- The temple

GUIDE(13, Buliding_Temple) {
  // This doesn't use Build because it needs two things more: the patient tap setting and the wait
  // for the level-up event. The reset again has to come before the tap that leads to the event.
  g.onlyIf(IsMissing<MainCity_Type_Temple>, [&] {
    g.tip({"LC_TUT_Temple_2"});
    g.reset(Cinematic_WaitingEvent_BuildingLvup);
    g.tapMenu(MainCity_Type_Temple, kBuild, {.taps = kPatient});
    g.await(Cinematic_WaitingEvent_BuildingLvup);
  });
}

GUIDE(5, NewGame_TempleDescription) {
  constexpr char kGods[] = "UI/Gear_HeroPage";
  // The building must be ready before its menu can be pointed at, so this wait comes first.
  g.add(WaitingForMCBuildingCreateOK{MainCity_Type_Temple});
  g.tapMenu(MainCity_Type_Temple, kFunction, {.opens = kGods});
  g.tap({kGods, {211}}, {.opens = "UI/Temple_Believe"});
  g.tip({"LC_TUT_Newguide_Temple_2"});
}

// ---- The tower, the bath house, the hospital

GUIDE(38, Buliding_Library5UnlockTitanAwaken) {
  constexpr int kDetail = 145;  // control tag in the titan's row
  g.tip({"LC_TUT_Titan_Awake_Tut1", "LC_TUT_Titan_Awake_Tut2", "LC_TUT_Titan_Awake_Tut3"});
  // Each ask pairs an action that points at something with the wait that ends the step. The first
  // step ends when the tower's page opens, the second when the touch on control 145 ends.
  g.ask(RunSpecialFunc{kPointAtTowerView}, WaitingForPageOpen{"UI/Tower_Enemy"});
  g.ask(RunSpecialFunc{kPointAtTitanMarch}, WaitingCtrlTouchEnd{kDetail});
}

GUIDE(44, Buliding_Bathroom11GuideStuff) {
  g.tapMenu(MainCity_Type_BathHouse, kFunction, {.opens = "UI/Hero_Star_summon"});
  g.tip({"LC_TUT_Divination_start_guide"});
}

GUIDE(46, Buliding_ValhallaFirstHasTroops) {
  constexpr char kHospital[] = "UI/Hospital_Valhalla_Main";
  g.tip({"LC_COMMON_Super_Hospital_Lead_1"});
  // The hospital is pointed at in the city, not through a menu, so the step ends when the page
  // opens. The next tip and tap rely on that page being there.
  g.ask(RunSpecialFunc{kPointAtSanctuary}, WaitingForPageOpen{kHospital});
  g.tip({"LC_COMMON_Super_Hospital_Lead_2"});
  g.tap({kHospital, {2656, 2836}}, {.opens = "UI/Hospital_Valhalla_Task"});
  g.tip({"LC_COMMON_Super_Hospital_Lead_3"});
}

// ---- The art gallery

GUIDE(45, Buliding_ArtGalleryBuildSucceed) {
  constexpr char kShrine[] = "UI/ArtGallery_Main", kStatues[] = "UI/ArtGallery_List";
  // One control serves two taps: the first opens the list of statues, the second comes after a
  // statue has been chosen and the list has closed.
  const GuideControl firstPlace{kShrine, {10001}, "", 0, {1, 14}};
  g.add(WaitingForMCState{});
  g.tip({"LC_COMMON_Shrine_start_guide"});
  g.tapMenu(MainCity_Type_ArtGallery, kFunction, {.opens = kShrine});
  g.tap(firstPlace, {.opens = kStatues});
  // The reset stands before both remaining taps, so a level-up event that arrives during either of
  // them still counts for the wait below.
  g.reset(Cinematic_WaitingEvent_BuildingLvup);
  g.tap({kStatues, {1631}, "", 0, {1620}}, {.closes = kStatues});
  // No page is named here, because what matters after this tap is the building event. The closing
  // tip appears once that event has come.
  g.tap(firstPlace);
  g.await(Cinematic_WaitingEvent_BuildingLvup);
  g.tip({"LC_COMMON_Shrine_end_guide"});
}
// This guide passes button 305 and the next one 311. The steps after the menu are the same for
// both.
GUIDE(47, Buliding_ArtGallery2GuideHalidom) { DrawTreasure(g, kSecondFunction); }
GUIDE(48, Buliding_ArtGallery21GuideHalidom) { DrawTreasure(g, kFunction); }
