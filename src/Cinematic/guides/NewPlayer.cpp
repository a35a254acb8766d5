// Guides for the first hours of a player: the first marches, buildings, battles and heroes.
#include "Cinematic/Armies.h"
#include "Cinematic/Display.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideWriter.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/Waits.h"
#include "Enum/Actor.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "core/City.h"
#include "core/Host.h"
#include "hero/Growth.h"
#include "hero/HeroList.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/ProgManager.h"

using namespace cinematic;

namespace {
constexpr char kCampaign[] = "UI/GeneralFight_Dungeon_1", kStage[] = "UI/GeneralFight_DungeonDetail";
constexpr char kHeroes[] = "UI/Hero_Hall", kHero[] = "UI/Hero_Detail";
constexpr char kEquipment[] = "UI/Hero_EquipCompose", kAdvanced[] = "UI/Hero_Advance_Show";
constexpr char kMenuBar[] = "UI/ui_mainmenubar";
constexpr char kCamp[] = "UI/SoldierCamp_Train", kLevelUp[] = "UI/BuildingLvup";
// kBuild and kOnlyFunction share tag 309. On an empty site it is the button for building, and in
// the campaign building's menu it is the one that opens the campaign.
constexpr int kBuild = 309, kOnlyFunction = 309, kUpgrade = 310, kFunction = 311;  // control tags in a building's menu
constexpr int kPersians = 4001;
// Hero IDs, used both to point at a hero and to look up the hero's data.
constexpr int kFirstHero = 1, kArcher = 2;

// The guides hide these panels together with SetMainMenuFrameBarShow{kMenuPanels, false}, so that
// the player's attention stays on the city.
const std::vector<int> kMenuPanels = {MenuBar::kResources, MenuBar::kTaskBar, MenuBar::kLeft, MenuBar::kRight,
                                      MenuBar::kWorld};

// ---- Conditions. If one is false, the guide skips the steps that depend on it.

bool HasNoBarracks() { return !GetAccountData().GetBuildingInfoByType(MainCity_Type_Barracks); }
bool HasNoCampaign() { return !GetAccountData().GetBuildingInfoByType(MainCity_Type_Dungeon); }
bool HasNoBathHouse() { return !GetAccountData().GetBuildingInfoByType(MainCity_Type_BathHouse); }
// This turns false as soon as infantry training is in progress, not when it is finished. That is
// what ends the repeated steps in Train.
bool TrainsNoInfantry() { return !HasTroopProgsBySoldierAttackType(TROOP_INFANTRY); }
// True only if the senate is below level 2 and no upgrade of it is running. At level 1 with an
// upgrade in progress it is false, so the guide stops pointing at the upgrade button and goes on
// to the wait for the result.
bool MustUpgradeSenate() {
  const int senate = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Senate).GetUniID();
  return GetSenateBuildLevel() < 2 && !GetProgManager().GetProgData(enProgType_Build, senate);
}
// This looks for control 5 of the chest, while the guide later points at control 3 of the same
// parent.
bool CanClaimChest() { return bool(Cinematic_Guide_Find({kCampaign, {131, 799, 5}})); }
bool CanAdvanceArcher() { return Hero_Hall_CheckHeroCanAdvance(Hero_GetHeroByID(kArcher)).can; }

// ---- Steps that several guides use

// Shows the fastest way to send an army: the page selects the heroes and the troops.
void SendArmy(GuideWriter& g, int heroes) {
  // The page name comes from a table instead of a constant, so it is looked up when the steps are
  // written.
  const std::string& troops = Cinematic_Alter_PageName_List[SEND_SOLDIER_PAGE];
  g.awaitPage(troops.c_str());
  // The heroes argument is the tag of the container around button 304. The first attack passes 444
  // and the second 299.
  g.tap({troops, {heroes, 304}});
  g.tap({troops, {210}});
  // The 0 stands for the first entry of the list and {5} for the control inside it.
  g.tap({troops, {1365, 1366}, "", 0, {5}});
  g.tap({troops, {211}});
}

// Points at the next stage on the map of the campaign.
void ChooseNextStage(GuideWriter& g) { g.ask(RunSpecialFunc{kPointAtNextStage}, WaitingForPageOpen{kStage}); }

// The wait comes before the condition, so the building is looked up once the city is shown. The
// lambda moves the texts into the tip, so it may run only once.
void BuildFirst(GuideWriter& g, int building, bool (*isMissing)(), std::vector<std::string> texts) {
  g.await(Cinematic_WaitingEvent_SwitchCityStateSucc);
  g.onlyIf(isMissing, [&] {
    g.tip(std::move(texts));
    g.tapMenu(building, kBuild);
  });
}

void ShowHero(GuideWriter& g, int hero) { g.ask(RunSpecialFunc{kPointAtHero, {hero}}, WaitingForPageOpen{kHero}); }

// Waits for a button on a building's floating layer, then points at it. The screen isn't locked during the wait.
void TapFloatingLayer(GuideWriter& g, int building, int floatType) {
  // Touches stay enabled when this returns. A caller that wants the screen locked again has to do
  // that itself, as Train does.
  g.touches(true);
  g.add(WaitingForBuildFloatButtonShow{building, floatType});
  // The step ends when the building's work has ended, not at the touch. Building and float type
  // have to be the same in all three places, or the guide would wait for another button.
  g.ask(FocusBuildFloatButton{building, floatType}, WaitingForBuildWorkEnd{building, floatType});
}

// The player trains soldiers and collects them. They leave the barracks and walk to the parade ground.
void Train(GuideWriter& g) {
  g.add(WaitingForMCState{});
  // The screen is locked while the checks run, the menu is hidden and the barracks get ready, so a
  // tap can't lead the player away in between.
  g.touches(false);
  g.add(CheckLevelToBreakScript{2});
  g.add(SetMainMenuFrameBarShow{kMenuPanels, false});
  g.add(WaitingForMCBuildingCreateOK{MainCity_Type_Barracks});
  // The steps repeat while no infantry is being trained. A player who closes the camp page without
  // starting is led back to the barracks.
  g.whileStill(TrainsNoInfantry, [&] {
    // The page is marked before the tap that opens it, so the mark is already set when the page
    // appears.
    g.add(SignPageAsGuide{kCamp});
    g.tapMenu(MainCity_Type_Barracks, kFunction, {.opens = kCamp});
    g.tap({kCamp, {8}, "", 0, {211}}, {.closes = kCamp});
  });
  TapFloatingLayer(g, MainCity_Type_Barracks, enMainCityTopFloatFunction);
  // The lock returns while the soldiers walk, and it is lifted again before the closing tip.
  g.touches(false);
  // This team is current only during the walk. The empty SetCurrentArmyTeamID below clears it
  // after the wait.
  g.add(SetCurrentArmyTeamID{1001, 19});
  // The start step sets the point from which the next wait measures its time of 3, so the two
  // belong together in this order.
  g.add(WaitingForCertainTimeStart{});
  g.add(WaitingForCertainTime{3});
  g.add(SetCurrentArmyTeamID{});
  g.touches(true);
  g.tip({"LC_TUT_Newguide_guide_1_26"});
}
}  // namespace

// ---- Attacks on the bosses of the first two chapters

GUIDE(1, NewGame_AttackFirstTaskEnemy) { SendArmy(g, 444); }
GUIDE(4, NewGame_AttackSecondTaskEnemy) { SendArmy(g, 299); }

// ---- The first barracks and the first soldiers. In the newer variant, the Persians are in the city.

GUIDE(23, NewGame_Task_Barracks_1) {
  g.add(WaitingForMCState{});
  g.touches(false);
  g.add(CheckLevelToBreakScript{1});
  g.await(Cinematic_WaitingEvent_SwitchCityStateSucc);
  g.add(SetMainMenuFrameBarShow{kMenuPanels, false});
  g.touches(true);
  // The tip is under onlyIf and the tap under whileStill: the explanation appears once, while the
  // pointing repeats until the barracks exist.
  g.onlyIf(HasNoBarracks, [&] { g.tip({"LC_TUT_SLG_Cinematic_14"}); });
  g.whileStill(HasNoBarracks, [&] { g.tapMenu(MainCity_Type_Barracks, kBuild); });
}

GUIDE(39, NewGame_Task_Barracks_1_B) {
  g.add(WaitingForMCState{});
  // The army has to exist before the steps below can move it. They find it by kPersians, the ID
  // given here.
  g.add(CreateArmy{kPersians,
                   {{.warriorResID = 1001,
                     .warriorNum = 600,
                     .bornPos = {4116, 604},
                     .facePos = {4105, 638},
                     .scale = 0.7,
                     .dontShowFlag = 1}}});
  g.touches(false);
  g.add(CheckLevelToBreakScript{1});
  g.await(Cinematic_WaitingEvent_SwitchCityStateSucc);
  g.add(ShowRedWarning{true});
  g.add(SetMainMenuFrameBarShow{kMenuPanels, false});
  // The view goes to {3985, 857} first, which is also where the army is sent, so the player sees
  // it arrive.
  g.add(FocusCityPos{{3985, 857}});
  // The army starts at {4116, 604} and goes 131 to one side and 253 to the other, about 285 in
  // all, at speed 80. The last pair of coordinates is the point it faces at the end.
  g.add(TeamMove{kPersians, 1, {{.to = {3985, 857}, .speed = 80}}, {3972, 890}});
  // Touches come back after this check, so the tips don't start while the army is still on its
  // way.
  g.add(IsTeamCurStateAt{kPersians, 1});
  g.touches(true);
  g.onlyIf(HasNoBarracks, [&] { g.tip({"LC_TUT_Newguide_Persia_Attack1", "LC_TUT_Newguide_Persia_Attack2"}); });
  g.whileStill(HasNoBarracks, [&] { g.tapMenu(MainCity_Type_Barracks, kBuild); });
}

GUIDE(24, Task_Train) { Train(g); }
GUIDE(40, Task_Train_B) { Train(g); }

GUIDE(25, Task_Senate_2) {
  g.add(WaitingForMCState{});
  g.touches(false);
  g.add(CheckLevelToBreakScript{2});
  g.await(Cinematic_WaitingEvent_SwitchCityStateSucc);
  // The loop ends when the upgrade has started, because the condition also looks at the build
  // progress. The floating button below then covers the time until it is finished.
  g.whileStill(MustUpgradeSenate, [&] {
    g.tapMenu(MainCity_Type_Senate, kUpgrade, {.opens = kLevelUp});
    g.tap({kLevelUp, {57}}, {.closes = kLevelUp});
  });
  TapFloatingLayer(g, MainCity_Type_Senate, enMainCityTopFloatFinish);
  // The notice about the new level must be closed first, so that the tip doesn't compete with it.
  g.awaitClose("UI/levelup_notice");
  g.tip({"LC_TUT_Newguide_guide_1_27"});
}

// ---- The campaign and the bath house

GUIDE(6, NewGame_CreateDungeon) {
  // BuildFirst begins by waiting for the city, so the return to the city has to be started here.
  g.add(ReturnToCity{});
  BuildFirst(g, MainCity_Type_Dungeon, HasNoCampaign, {"LC_TUT_SLG_Cinematic_16", "LC_TUT_SLG_Cinematic_16_1"});
}
GUIDE(7, NewGame_CreateBathHouse) { BuildFirst(g, MainCity_Type_BathHouse, HasNoBathHouse, {"LC_TUT_SLG_Cinematic_18"}); }

GUIDE(2, NewGame_GoToFirstBattle) {
  g.add(CheckDungeonFinishedToBreakScript{101});
  g.add(WaitingForMCBuildingCreateOK{MainCity_Type_Dungeon});
  g.tapMenu(MainCity_Type_Dungeon, kOnlyFunction, {.opens = kCampaign});
  g.track("1_1_GotoBattle_OpenDungeonList");
  // The step ends when the stage's page opens, so the track call and the tap below can rely on
  // that page.
  ChooseNextStage(g);
  g.track("1_2_GotoBattle_OpenDungeonDetail");
  g.tap({kStage, {505, 1236}});
  g.track("1_3_GotoBattle_ClickStartBattle");
}

GUIDE(28, NewGame_DungeonResultJump) {
  // Two pages follow each other here. The tip belongs to the result page, and the second wait lets
  // the jump page appear before the guide points at its button.
  g.awaitPage("UI/GeneralFight_Result");
  g.tip({"LC_TUT_Newguide_guide_1_15"});
  g.track("7_1_CloseDialog");
  g.awaitPage("UI/JumpToLackItem");
  g.tap({"UI/JumpToLackItem", {648}}, {.taps = 0});
  g.track("7_2_CloseJumpToBarrick");
}

GUIDE(11, NewGame_ElliteDungeon) {
  g.awaitPage(kCampaign);
  g.tip({"LC_TUT_Newguide_guide_1_13"});
  g.tap({kCampaign, {1457, 2, 8}});
  g.tip({"LC_TUT_Newguide_guide_1_14"});
  ChooseNextStage(g);
}

// ---- Better heroes

GUIDE(10, NewGame_UpGradeEquip) {
  g.awaitPage(kCampaign);
  g.special(kSetStageRing, {false});
  g.tap({kCampaign, {317, 319}});
  g.touches(false);
  g.add(ReturnToCity{});
  // The menu has to be expanded before the next tap, which aims at one of its buttons.
  g.special(kExpandMenuButtons);
  g.tap({kMenuBar, {230, 397, 567, 3, 2}}, {.opens = kHeroes});
  g.track("5_2_OpenHeroHallPage");
  ShowHero(g, kFirstHero);
  g.track("5_3_OpenHeroDetailPage");
  g.ask(RunSpecialFunc{kPointAtUpgradableGear}, WaitingForPageOpen{kEquipment});
  g.track("5_4_OpenEquipCompose");
  g.tap({kEquipment, {1057}});
  g.tap({kEquipment, {491}}, {.taps = 0, .closes = kEquipment});
  g.track("5_5_CloseEquipCompose");
  // The pages close in the reverse order of opening, the hero first and then the hall below, and
  // the guide does it without asking for taps.
  g.add(ClosePage{.page = kHero});
  g.add(ClosePage{.page = kHeroes});
}

GUIDE(26, NewGame_HeroEvolution) {
  g.awaitPage(kCampaign);
  // The ring is off while the guide points at controls of the campaign page, and it is turned on
  // again once the hero hall has opened.
  g.special(kSetStageRing, {false});
  // The chest is optional. Without one, the guide goes straight to the tap that opens the hero
  // hall, and the steps 6_1 and 6_2 aren't tracked.
  g.onlyIf(CanClaimChest, [&] {
    g.tip({"LC_TUT_Newguide_guide_1_10"});
    g.track("6_1_CloseDialog");
    g.tap({kCampaign, {131, 799, 3}}, {.taps = 15});
    g.track("6_2_ClickGetChapterBonus");
    g.tip({"LC_TUT_Newguide_guide_1_11"});
  });
  g.tap({kCampaign, {234}}, {.opens = kHeroes});
  g.special(kSetStageRing, {true});
  g.track("6_3_OpenHeroHallPage");
  ShowHero(g, kArcher);
  g.track("6_4_OpenHeroDetailPage");
  g.tap({kHero, {4271, 284}});
  g.track("6_5_SwitchToHeroEvolution");
  // A hero who can't advance yet skips the tip, the tap and the result page. The player still sees
  // the evolution tab and then closes both pages.
  g.onlyIf(CanAdvanceArcher, [&] {
    g.tip({"LC_TUT_Newguide_guide_1_12"});
    g.tap({kHero, {546, 547, 575}}, {.opens = kAdvanced});
    g.track("6_6_OpenHeroEvolution");
    g.tap({kAdvanced, {428}}, {.taps = 0, .closes = kAdvanced});
  });
  // Here the player closes the pages, the hero first and then the hall. Both taps name the page
  // that has to close, so the track calls report a page that is really gone.
  g.tap({kHero, {789}}, {.taps = 0, .closes = kHero});
  g.track("6_7_CloseHeroDetail");
  g.tap({kHeroes, {1053}}, {.taps = 0, .closes = kHeroes});
  g.track("6_8_CloseHeroHall");
}
