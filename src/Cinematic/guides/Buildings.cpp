// Buildings introduce themselves, and what they open as they grow.
#include "Cinematic/GuideWriter.h"
#include "Cinematic/TextBox.h"
#include "Cinematic/Waits.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "core/Host.h"
#include "host/AccountData.h"

using namespace cinematic;

namespace {
constexpr int kBuild = 309, kFunction = 311;

// While the camera goes there the player waits.
void ShowMenu(GuideWriter& g, int building) {
  g.add(LockScreen{});
  g.openMenu(building);
  g.add(UnLockScreen{});
}

template <int building>
bool IsPlace() {
  return !GetAccountData().GetBuildingInfoByType(building);
}

// The player has tapped the place where the building will stand. He may be quicker than his guide.
template <int building>
void Build(GuideWriter& g, const char* text) {
  g.save();
  g.onlyIf(IsPlace<building>, [&] { g.tip({text}); });
  g.onlyIf(IsPlace<building>, [&] { g.tapMenu(building, kBuild); });
}

// The shrine's treasures lie behind another button of its menu when it can't grow any more.
void DrawTreasure(GuideWriter& g, int button) {
  constexpr char kTreasures[] = "UI/Ui_Halidom_Main", kDraw[] = "UI/Ui_Halidom_Lottery";
  g.save();
  ShowMenu(g, MainCity_Type_ArtGallery);
  g.tapMenu(MainCity_Type_ArtGallery, button);
  g.awaitPage(kTreasures);
  g.tap({kTreasures, {20111, 1, 1}});
  g.awaitPage(kDraw);
  g.reset(Cinematic_WaitingEvent_HalidomLotteryEnd);
  g.tap({kDraw, {239, 270}});
  g.add(LockScreen{});
  g.await(Cinematic_WaitingEvent_HalidomLotteryEnd);
  g.add(UnLockScreen{});
}
}  // namespace

GUIDE(16, Buliding_Library) { Build<MainCity_Type_Library>(g, "LC_TUT_Library_2"); }
GUIDE(18, Buliding_TradingPost) { Build<MainCity_Type_Trade>(g, "LC_TUT_Newguide_guide_1_22"); }
GUIDE(20, Buliding_Granary) { Build<MainCity_Type_Granary>(g, "LC_TUT_Granary _2"); }

// ---- The temple

GUIDE(13, Buliding_Temple) {
  g.save();
  g.onlyIf(IsPlace<MainCity_Type_Temple>, [&] { g.tip({"LC_TUT_Temple_2"}); });
  g.onlyIf(IsPlace<MainCity_Type_Temple>, [&] {
    g.reset(Cinematic_WaitingEvent_BuildingLvup);
    g.tapMenu(MainCity_Type_Temple, kBuild, {.taps = kPatient});
    g.await(Cinematic_WaitingEvent_BuildingLvup);
  });
}

GUIDE(5, NewGame_TempleDescription) {
  g.touches(false);
  g.save();
  g.add(WaitingForMCBuildingCreateOK{MainCity_Type_Temple});
  g.openMenu(MainCity_Type_Temple);
  g.touches(true);
  g.tapMenu(MainCity_Type_Temple, kFunction);
  g.awaitPage("UI/Gear_HeroPage");
  g.tap({"UI/Gear_HeroPage", {211}});
  g.awaitPage("UI/Temple_Believe");
  g.tip({"LC_TUT_Newguide_Temple_2"});
}

// ---- The tower, the bath house, the hospital

GUIDE(38, Buliding_Library5UnlockTitanAwaken) {
  constexpr int kDetail = 145;  // of the titan's row
  g.save();
  g.tip({"LC_TUT_Titan_Awake_Tut1", "LC_TUT_Titan_Awake_Tut2", "LC_TUT_Titan_Awake_Tut3"});
  g.touches(false);
  g.openMenu(MainCity_Type_Tower);
  g.touches(true);
  g.special(45);
  g.lock();
  g.special(46);
  g.unlock();
  g.awaitPage("UI/Tower_Enemy");
  g.special(42);
  g.lock();
  g.add(WaitingCtrlTouchEnd{kDetail});
  g.unlock();
}

GUIDE(44, Buliding_Bathroom11GuideStuff) {
  g.save();
  ShowMenu(g, MainCity_Type_BathHouse);
  g.tapMenu(MainCity_Type_BathHouse, kFunction);
  g.awaitPage("UI/Hero_Star_summon");
  g.tip({"LC_TUT_Divination_start_guide"});
}

GUIDE(46, Buliding_ValhallaFirstHasTroops) {
  constexpr char kHospital[] = "UI/Hospital_Valhalla_Main";
  g.save();
  g.tip({"LC_COMMON_Super_Hospital_Lead_1"});
  ShowMenu(g, MainCity_Type_Hospital);
  g.special(47);
  g.lock();
  g.special(48);
  g.unlock();
  g.awaitPage(kHospital);
  g.tip({"LC_COMMON_Super_Hospital_Lead_2"});
  g.tap({kHospital, {2656, 2836}});
  g.awaitPage("UI/Hospital_Valhalla_Task");
  g.tip({"LC_COMMON_Super_Hospital_Lead_3"});
}

// ---- The shrine

GUIDE(45, Buliding_ArtGalleryBuildSucceed) {
  constexpr char kShrine[] = "UI/ArtGallery_Main", kStatues[] = "UI/ArtGallery_List";
  const GuideControl firstPlace{kShrine, {10001}, "", 0, {1, 14}};
  g.save();
  g.tip({"LC_COMMON_Shrine_start_guide"});
  ShowMenu(g, MainCity_Type_ArtGallery);
  g.tapMenu(MainCity_Type_ArtGallery, kFunction);
  g.awaitPage(kShrine);
  g.tap(firstPlace);
  g.awaitPage(kStatues);
  g.reset(Cinematic_WaitingEvent_BuildingLvup);
  g.tap({kStatues, {1631}, "", 0, {1620}});
  g.awaitClose(kStatues);
  g.tap(firstPlace);
  g.await(Cinematic_WaitingEvent_BuildingLvup);
  g.tip({"LC_COMMON_Shrine_end_guide"});
}
GUIDE(47, Buliding_ArtGallery2GuideHalidom) { DrawTreasure(g, 305); }
GUIDE(48, Buliding_ArtGallery21GuideHalidom) { DrawTreasure(g, kFunction); }
