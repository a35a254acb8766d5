// Guides for the tasks of chapters, recommended tasks, the player's name and packs.
#include "Cinematic/Display.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/GuideWriter.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/Waits.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "gamestate/TaskJump.h"
#include "host/AccountData.h"
#include "host/ProgManager.h"
#include "outside/SendPage.h"
#include "outside/Task.h"
#include "protobuf/chapter3.pb.h"

using namespace cinematic;
using namespace MenuBar;

namespace {
constexpr char kTasks[] = "UI/Task_NewDetail", kMenuBar[] = "UI/ui_mainmenubar";
constexpr char kHospital[] = "UI/Hospital_Repair";
constexpr char kShop[] = "UI/diamond_shop_new", kEnemy[] = "UI/Task_SoldierInfo";
constexpr int kBuild = 309, kUpgrade = 310, kFunction = 311;

constexpr int kAbout = 690, kGo = 707;  // control tags of a task's buttons
constexpr int kSoldierSlider = 2468;

// The task is the row in the list of the page, counted from 0, and the control is a button inside
// that row. For example, InTask(1, kGo) is button 707 of the second task.
GuideControl InTask(int task, int control) { return {kTasks, {1135, 1136}, "", task, {control}}; }

// Returns whether the player is still in the first chapter and doesn't have the building.
bool IsMissing(int building) {
  // After the first chapter this is false even if the building is missing. That ends the loops
  // that use it, because the task rows they point at belong to the first chapter.
  return Task_Detail_GetChapterDetail()->chapter() <= 1 && !GetAccountData().GetBuildingInfoByType(building);
}
// The functions without parameters exist because onlyIf and whileStill take the condition as a
// plain function.
bool HasNoHospital() { return IsMissing(MainCity_Type_Hospital); }
bool HasNoWalls() { return IsMissing(MainCity_Type_Walls); }
// This looks at the finished level only, so it stays true while an upgrade to level 3 is running.
bool HasSmallSenate() { return Task_Detail_GetChapterDetail()->chapter() <= 1 && GetSenateBuildLevel() < 3; }

bool HasNoWounded() { return !GetAccountData().GetRepairInfo().GetRepairLen(); }
// True without a library, at level 0, and also while any research is in progress, because then
// there is nothing to start.
bool CannotResearch() {
  return !GetBuildLevel(MainCity_Type_Library) || GetProgManager().GetProgDataCount(enProgType_Research);
}
// If the condition is true, the guide has nothing to explain. Then it ends, and the recommended task runs as usual.
void GoToTaskIf(GuideWriter& g, bool (*holds)()) {
  g.onlyIf(holds, [&] {
    // The guide is given up before the task starts, so the two don't run at the same time. Steps
    // that the caller adds after GoToTaskIf are for the case that the condition is false.
    g.add(ExeSingleFunc{[] {
      Cinematic_Guide_GiveUp();
      CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI);
    }});
  });
}

// Points at the button of the task, then at the button in the building's menu.
void DoTask(GuideWriter& g, int task, int building, int button) {
  // The button in the task's row leads to the building, and the second tap depends on that.
  g.tap(InTask(task, kGo), {.taps = 20});
  g.tapMenu(building, button, {.taps = 15});
}

// The result page also appears after other fights, so this also checks that the chapter's boss is beaten.
struct WaitingForVictory {
  // The step carries the command of WaitingForPageOpen, whose Run it calls once the chapter's
  // state fits.
  static constexpr int cmd = Cinematic_CMD_WaitingForPageOpen;
  bool Run() const {
    const Held<protocol::ChapterMissionList> chapter = Task_Detail_GetChapterDetail();
    // The boss counts as beaten when there is a chapter, its boss can't be challenged any more and
    // the reward isn't claimed yet. If the result page opens after another fight while the boss
    // can still be challenged, this is false and the wait goes on.
    const bool isBossBeaten = chapter && !chapter->canchallengeboss() && !chapter->info().ischapterrewarded();
    return isBossBeaten && WaitingForPageOpen{"UI/FaithTitle_ChallengeResult"}.Run();
  }
};

bool HasNoTaskBar() { return !UI_Find(UI_GetPageLayerByName(kMenuBar), kTaskBar).isShown(); }

// The value is compared with INT_AtkType in the warrior data and is also passed on to scroll to
// that type of soldier.
constexpr int kArchers = 3;
bool HasArchers() {
  // An empty list of soldiers gives false, and then the part about archers is skipped.
  return std::ranges::any_of(Soldier_SendNew_GetSendListData(), [](int soldier) {
    return GetGameData(DataFileWarriorData, soldier).GetInt("INT_AtkType") == kArchers;
  });
}

// The boss of the chapter has won. The player looks at the boss's troops and attacks again with troops that are good against
// them.
void ChallengeAgain(GuideWriter& g) {
  const std::string& troops = Cinematic_Alter_PageName_List[SEND_SOLDIER_PAGE];
  g.tip({"LC_COMMON_Arms_restraint_1"});
  g.tap({"UI/Task_Boss", {32, 50}});
  // The tap above leaves the boss page, so the guide waits for the city first and then for the
  // task page.
  g.await(Cinematic_WaitingEvent_SwitchCityStateSucc);
  g.awaitPage(kTasks);
  g.tip({"LC_COMMON_Arms_restraint_2"});
  // Controls 981 and 979 sit in the same container: the first shows the boss's troops, the second,
  // further down, opens the page for sending an army.
  g.tap({kTasks, {1135, 388, 252, 981}}, {.opens = kEnemy});
  g.tip({"LC_COMMON_Arms_restraint_3"});
  g.tap({kEnemy, {63}}, {.taps = 0, .closes = kEnemy});
  // The task page is awaited again, because the next tap needs it after the page with the troops
  // has closed.
  g.awaitPage(kTasks);
  g.tap({kTasks, {1135, 388, 252, 979}}, {.opens = troops.c_str()});
  g.tap({troops, {299, 304}});
  // All that follows depends on archers, including the wait for the victory. Without them the
  // guide ends after the tap above, and the player chooses the troops alone.
  g.onlyIf(HasArchers, [&] {
    g.tip({"LC_COMMON_Arms_restraint_4"});
    // The list scrolls to the archers first, so that their slider is visible when the guide points
    // at it.
    g.special(kScrollToSoldierType, {kArchers});
    g.ask(RunSpecialFunc{kPointAtSoldierSlider}, WaitingCtrlTouchEnd{kSoldierSlider});
    g.tap({troops, {211}});
    g.add(WaitingForVictory{});
    g.tip({"LC_COMMON_Arms_restraint_5"});
    g.tip({"LC_COMMON_Arms_restraint_6"});
  });
}
}  // namespace

// Shows the task bar with an animation, then the other panels of the menu.
GUIDE(33, NewGame_ShowTaskBar) {
  g.add(WaitingForMCState{});
  g.add(CheckLevelToBreakScript{2});
  g.add(SetMainMenuFrameBarShow{{kResources, kTaskBar, kLeft, kRight}, false});
  g.add(ReturnToCity{});
  g.await(Cinematic_WaitingEvent_SwitchCityStateSucc);
  g.onlyIf(HasNoTaskBar, [&] {
    g.touches(false);
    // The event is reset before the animation starts and awaited after the bar is shown. The
    // screen is locked meanwhile, so nothing interrupts the animation.
    g.reset(Cinematic_WaitingEvent_TaskBarActionPlayOver);
    g.special(kPlayTaskBarAnimation);
    g.add(SetMainMenuFrameBarShow{{kTaskBar}, true});
    g.await(Cinematic_WaitingEvent_TaskBarActionPlayOver);
  });
  // kTaskBar isn't in this list because the block above has dealt with it.
  g.add(SetMainMenuFrameBarShow{{kResources, kLeft, kRight, kWorld}, true});
  g.tap({kMenuBar, {kTaskBar, kTask}}, {.taps = 10});
}

GUIDE(8, NewGame_NewTask) {
  g.add(CheckLevelToBreakScript{5});
  g.awaitPage(kTasks);
  // The tip appears once, while the pointing below repeats until the hospital exists or the first
  // chapter is over.
  g.onlyIf(HasNoHospital, [&] { g.tip({"LC_TUT_Newguide_ChapterMission"}); });
  g.whileStill(HasNoHospital, [&] { DoTask(g, 0, MainCity_Type_Hospital, kBuild); });
}

GUIDE(41, NextGuide_FocusChapterTask2) {
  g.add(CheckLevelToBreakScript{5});
  g.awaitPage(kTasks);
  g.onlyIf(HasNoWalls, [&] {
    g.tap(InTask(0, kAbout), {.taps = 20});
    g.tip({"LC_TUT_Newguide_Chapter_1"});
  });
  g.whileStill(HasNoWalls, [&] { DoTask(g, 1, MainCity_Type_Walls, kBuild); });
  g.awaitPage(kTasks);
  // This uses onlyIf, unlike the walls. The senate stays below level 3 until its upgrade has
  // finished, so a loop would keep pointing at a button the player has already used.
  g.onlyIf(HasSmallSenate, [&] { DoTask(g, 2, MainCity_Type_Senate, kUpgrade); });
}

GUIDE(34, NewGame_FinishFirstTaskEnemy) {
  g.awaitPage(kTasks);
  g.tap({kTasks, {1135, 388, 485, 465}});
  // The control has to accept touches before the next step asks the player to tap it.
  g.add(SetWidgetTouchEnable{{kTasks, {342, 420}}, true});
  g.tap({kTasks, {342, 420}});
  // The hands stay on the screen until the next chapter begins, and the last step removes them. A
  // step added here must not end the guide before that.
  g.special(kPointAtDirections);
  g.special(kAwaitNextChapter);
  g.special(kRemoveDirectionHands);
}

// Both guides run the same steps, so a change in ChallengeAgain affects the first defeat and the
// later one.
GUIDE(30, NewGame_TaskBossFailed) { ChallengeAgain(g); }
GUIDE(35, NewGame_TaskBossFailed2) { ChallengeAgain(g); }

GUIDE(19, NewGame_ReName) {
  g.tip({"LC_TUT_SLG_Cinematic_20"});
  g.add(OpenRenamePage{});
}

GUIDE(22, NewGame_SuperValueGrowthPack) {
  g.tip({"LC_COMMON_Package_level_1"});
  g.tap({kMenuBar, {kResources, kGiftPack}}, {.focusType = kPointWithFinger, .opens = kShop});
  g.tip({"LC_COMMON_Package_level_2"});
}

// ---- Recommended tasks

GUIDE(9, Task_Heal) {
  // This has to be the first step. With no wounded soldiers the guide ends here, before it
  // explains anything.
  GoToTaskIf(g, HasNoWounded);
  g.tip({"LC_TUT_guide_guide_5_1"});
  g.tapMenu(MainCity_Type_Hospital, kFunction, {.opens = kHospital});
  g.tap({kHospital, {20999}}, {.resetTouch = true});
  g.tap({kHospital, {211}}, {.taps = 15});
  // The last step leads from the hospital back to the tasks through the menu bar.
  g.tap({kMenuBar, {kTaskBar, kTask}}, {.taps = 10});
}

GUIDE(17, Task_Research) {
  constexpr char kHall[] = "UI/Library_Hall", kList[] = "UI/Library_Research2", kResearch[] = "UI/Library_ResearchLvup";
  GoToTaskIf(g, CannotResearch);
  // The campaign is closed before the tip, since the next tap aims at a building in the city.
  g.special(kCloseCampaign);
  g.tip({"LC_TUT_Research_1"});
  g.tapMenu(MainCity_Type_Library, kFunction, {.taps = 10, .opens = kHall});
  g.tap({kHall, {1717, 4823, 1, 6}}, {.taps = 10, .opens = kList});
  g.tap({kList, {1717}, "", 0, {201, 9}}, {.opens = kResearch});
  // This tap closes the page of the research, so the list below it is in front again for the next
  // tap, which opens the page for speeding up.
  g.tap({kResearch, {826, 57}}, {.closes = kResearch});
  g.tap({kList, {55, 65}}, {.opens = "UI/ui_SpeedUpList"});
  g.tap({"UI/ui_SpeedUpList", {1001, 219}});
}
