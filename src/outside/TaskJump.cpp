/*
 * Leads the player to the place where a task can be done. A jump reads the task's row from its
 * table, clears the menu focus left by an earlier jump, and then chooses by the task's type.
 * Building, training, hunting and research are handled directly; other goals are looked up among
 * the ways registered through Task_On, which must have happened before the jump. A missing row or
 * an unregistered goal ends the jump without a message.
 */
#include "outside/TaskJump.h"

#include <map>

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideTurn.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "actor/BuildLink.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Text.h"
#include "event/Event.h"
#include "generalbattle/Chapter.h"
#include "host/ActorManger.h"
#include "host/Kept.h"
#include "host/ProgManager.h"
#include "outside/BuildingFunc.h"
#include "outside/Library.h"
#include "outside/MainMenuBar.h"

using zgame::DataRow;

namespace {
enum TaskType {
  kBuild = 1,
  kTrain = 4,
  kAchieve = 5,
  kHunt = 6,
  kResearch = 7,
  kDungeon = 8,
  kEvents = 9,
  kHero = 10,
};

// Extends TaskGoal so that a whole task can be handed to a registered way as its goal.
struct Task : TaskGoal {
  explicit Task(const DataRow& row)
      : TaskGoal{row.GetInt("INT_Param1"), row.GetInt("INT_Param2"), row.GetInt("INT_Param3")},
        type(row.GetInt("INT_Type")),
        kind(row.GetInt("INT_Class")),
        menuButton(row.GetInt("Guide")) {}
  int type, kind, menuButton;
};

struct Way {
  std::function<void(const TaskGoal&)> go;
  Campaign campaign;
};
Kept<std::map<std::pair<TaskBy, int>, Way>> ways;

void CloseCampaignPages() {
  generalbattle_closeDungeonPage();
  CloseGeneralBattleEntrancePage();
}

// The building that keeps the builders busy.
int BusyBuilding() {
  // Looks at the first build queue only. An ID of 0 means that nothing is being built.
  const int id = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, 0).GetSubParam().GetInt("ProgID");
  return id ? GetActorManager().FindMainCityBuildingById(id).GetBuildType() : 0;
}

// Returns false if no way is registered, which lets the caller try another key. The campaign's
// pages close after the way has run.
bool Go(TaskBy by, int number, const TaskGoal& goal) {
  const auto way = ways->find({by, number});
  if (way == ways->end()) return false;
  way->second.go(goal);
  if (way->second.campaign == Campaign::Closes) CloseCampaignPages();
  return true;
}

// ---- The recommended task

void GoRecommended(const Task& task, int origin) {
  switch (task.type) {
    case kBuild: {
      // Only a building that doesn't exist yet, at level 0, gives way to the one under
      // construction. From level 1 on, the jump goes to the building itself even while the
      // builders are busy.
      const int busy = GetBuildLevel(task.param1) == 0 ? BusyBuilding() : 0;
      if (origin == RECOMMONTASK_FROM_DUNGEON_UI) CloseCampaignPages();
      return busy ? Util_FocusMCBuildMenu(busy, kUpgradeButton) : Task_GoBuild(task.param1, task.menuButton);
    }
    case kTrain:
      if (const DataRow warrior = GetGameData(DataFileWarriorData, task.param1)) {
        Task_FocusInCity(warrior.GetInt("INT_PreBuildType"));
        CloseCampaignPages();
      }
      return;
    // The parameter is more specific than the class, so it is tried first. For parameter 12 and
    // class 3, the way for parameter 12 wins; if there is none, the way for class 3 is used.
    case kAchieve:
      if (Go(TaskBy::QuestParameter, task.param1, task)) return;
      [[fallthrough]];
    case kHero: Go(TaskBy::QuestClass, task.kind, task); return;
    case kHunt: return MainMenuBar_SwitchToWMState();
    case kResearch: return Library_Research_SetFocus(task.param1);
  }
}

// ---- A mission of a chapter

void GoMission(const Task& task) {
  // Differs from GoRecommended in that busy builders don't matter, achievements are found by class
  // alone, and dungeons and events have their own cases.
  switch (task.type) {
    case kBuild: Task_GoBuild(task.param1, task.menuButton); return CloseCampaignPages();
    case kTrain:
      if (const DataRow warrior = GetGameData(DataFileWarriorData, task.param1)) {
        Util_FocusMCBuildMenu(warrior.GetInt("INT_PreBuildType"), kFunctionButton);
        CloseCampaignPages();
      }
      return;
    case kAchieve:
    case kHero: Go(TaskBy::MissionClass, task.kind, task); return;
    case kHunt: return MainMenuBar_SwitchToWMState();
    case kResearch: Library_Research_SetFocus(task.param1); return CloseCampaignPages();
    // The callback copies the dungeon's ID, because the task is a temporary object of the caller.
    // The campaign's pages aren't closed here, since that would include the dungeon page.
    case kDungeon: return MainMenuBar_DoInCity([dungeon = task.param1] { generalbattle_tryOpenToDungeon(dungeon, true); });
    case kEvents: Event_Open(); return CloseCampaignPages();
  }
}
}  // namespace

// A guide that is due leads the player instead, unless it asked for the jump itself.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID) {
  if (Gamelogic_IsGuideRunning()) Cinematic_Guide_MakeWay();
  if (Gamelogic_InitGuide(true) && !MainMenuBar_GetRecommandTaskIgnoreRunningGuide()) return;
  // The permission holds for one jump. On the early return above, it was already false.
  MainMenuBar_SetRecommandTaskIgnoreRunningGuide(false);
  // A quest ID of 0 stands for the task that the main menu recommends.
  const DataRow quest = GetGameData(DataFileQuest, questID ? questID : MainMenuBar_GetRecommandTaskID());
  if (!quest) return;
  // Must come before the jump, which may set a focus of its own.
  BuildingFunc_Menu_SetNeedFocusMenuType(kNoButton);
  GoRecommended(Task(quest), origin);
}

void CommUIFunc_ChapterTaskJump(int missionID) {
  const DataRow mission = GetGameData(DataFileChapterMission, missionID);
  if (!mission) return;
  BuildingFunc_Menu_SetNeedFocusMenuType(kNoButton);
  GoMission(Task(mission));
}

void CommUIFunc_TitanTaskJump(const DataRow& task) {
  Go(TaskBy::TitanType, task.GetInt("Type3"), {task.GetInt("Param1"), task.GetInt("Param2"), task.GetInt("Param3")});
}

// Registering the same pair again replaces the earlier way.
void Task_On(TaskBy by, int number, std::function<void(const TaskGoal&)> go, Campaign campaign) {
  (*ways)[{by, number}] = {std::move(go), campaign};
}
// For ways that don't need the goal: wraps the function in one that ignores it.
void Task_On(TaskBy by, int number, std::function<void()> go, Campaign campaign) {
  Task_On(
      by, number, [go = std::move(go)](const TaskGoal&) { go(); }, campaign);
}
// A building that can't be built yet gives way to the one that it needs first.
void Task_GoBuild(int buildingType, int menuButton) {
  const CanBuild check = MainCityBuilding_CanBuildOrLvup(buildingType);
  if (check.can) return Util_FocusMCBuildMenu(buildingType, menuButton);
  // Neither this building nor one before it can be built, so there is nowhere to lead the player.
  if (check.next.type == 0) return;
  TipsManager_ShowTips(GameTextStringReplaceTab(GetGameTextChar("LC_ALERT_prev_building_check_err_name"),
                                                {CommUIFunc_GetCityBuildingNameByType(buildingType),
                                                 CommUIFunc_GetCityBuildingNameByType(check.next.type)}),
                       2);
  // The caller's menu button was meant for the other building; this one needs its upgrade button.
  Util_FocusMCBuildMenu(check.next.type, kUpgradeButton);
}

void Task_FocusInCity(int buildingType) {
  BuildingFunc_Menu_SetNeedFocusMenuType(kFunctionButton);
  Cinematic_FocusCityBuilding(buildingType);
}

MODULE(Pages, TaskJump) {
  MainMenuBar_OnTouch(MenuBar::kTask, [] { CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI); });
  // The attack warning isn't a task, but it uses the same jump: to the tower, or to the building
  // that the tower needs first.
  MainMenuBar_OnTouch(MenuBar::kAttackWarning, [] { Task_GoBuild(MainCity_Type_Tower, kNoButton); });
}
