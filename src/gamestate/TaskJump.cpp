/*
 * Leads from the table row of a quest, a chapter mission or a titan task to the place where it is
 * done. The switches handle the common types; the rest goes through handlers, which features
 * register with Task_On under a kind of number and the number itself. Registration has to come
 * before the jump, since a number without a handler leads nowhere. Quest and mission jumps first
 * clear the menu button that is waiting for a highlight, and the chosen branch may then set its
 * own.
 */
#include "gamestate/TaskJump.h"

#include <map>

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideTurn.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Progress.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "event/Event.h"
#include "gamestate/Ways.h"
#include "generalbattle/Chapter.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Kept.h"
#include "host/ProgManager.h"
#include "outside/BuildingFunc.h"
#include "outside/Library.h"
#include "outside/MainMenuBar.h"
#include "outside/Rename.h"

using zgame::DataRow;

namespace {
// The values of INT_Type in the quest and mission tables. The switches have no default, so a type
// without a case leaves the player where they are.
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

struct Task : TaskGoal {
  // The three parameters fill the base class, so a Task can be passed straight to a handler, which
  // sees only those.
  explicit Task(const DataRow& row)
      : TaskGoal{row.GetInt("INT_Param1"), row.GetInt("INT_Param2"), row.GetInt("INT_Param3")},
        type(row.GetInt("INT_Type")),
        kind(row.GetInt("INT_Class")),
        menuButton(row.GetInt("Guide")) {}
  int type, kind, menuButton;
};

struct TaskHandler {
  std::function<void(const TaskGoal&)> go;
  Campaign campaign;
};
// The key includes TaskBy because the same number can occur in several tables: 509 has one handler
// for quests and another for missions.
Kept<std::map<std::pair<TaskBy, int>, TaskHandler>> handlers;

void CloseCampaignPages() {
  generalbattle_closeDungeonPage();
  CloseGeneralBattleEntrancePage();
}

// Shows a building and highlights its function button. Doesn't close pages or leave the world map.
void FocusInCity(int buildingType) {
  BuildingFunc_Menu_SetNeedFocusMenuType(kFunctionButton);
  Cinematic_FocusCityBuilding(buildingType);
}

// Returns the type of the building that is under construction; 0 for none.
int BusyBuilding() {
  // Only the progress at index 0 is read. If it has no ProgID, the search for a building is
  // skipped.
  const int id = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, 0).GetSubParam().GetInt("ProgID");
  return id ? GetActorManager().FindMainCityBuildingById(id).GetBuildType() : 0;
}

// Returns false if nothing is registered for the number, which lets the caller try another key.
// The handler runs before the campaign pages close.
bool RunHandler(TaskBy by, int number, const TaskGoal& goal) {
  const auto handler = handlers->find({by, number});
  if (handler == handlers->end()) return false;
  handler->second.go(goal);
  if (handler->second.campaign == Campaign::Closes) CloseCampaignPages();
  return true;
}

// ---- The recommended task

void JumpToRecommendedTask(const Task& task, int origin) {
  switch (task.type) {
    case kBuild: {
      // A building that doesn't exist yet has level 0. If another one is under construction then,
      // the jump leads to that one's upgrade button. For a building of level 1 or more, busy is 0
      // and the jump goes to the building itself.
      const int busy = GetBuildLevel(task.param1) == 0 ? BusyBuilding() : 0;
      if (origin == RECOMMONTASK_FROM_DUNGEON_UI) CloseCampaignPages();
      return busy ? Util_FocusMCBuildMenu(busy, kUpgradeButton) : GoToBuild(task.param1, task.menuButton);
    }
    case kTrain:
      // If the warrior isn't in the table, the jump ends with the campaign pages still open.
      if (const DataRow warrior = GetGameData(DataFileWarriorData, task.param1)) {
        FocusInCity(warrior.GetInt("INT_PreBuildType"));
        CloseCampaignPages();
      }
      return;
    case kAchieve:
      // The first parameter takes precedence over the class: 999 opens the rename page whatever
      // the class is. Only if the parameter has no handler is the class tried.
      if (RunHandler(TaskBy::QuestParameter, task.param1, task)) return;
      [[fallthrough]];
    case kHero: RunHandler(TaskBy::QuestClass, task.kind, task); return;
    case kHunt: return MainMenuBar_SwitchToWMState();
    case kResearch: return Library_Research_SetFocus(task.param1);
  }
}

// ---- A mission of a chapter

void JumpToMission(const Task& task) {
  switch (task.type) {
    case kBuild: GoToBuild(task.param1, task.menuButton); return CloseCampaignPages();
    case kTrain:
      if (const DataRow warrior = GetGameData(DataFileWarriorData, task.param1)) {
        Util_FocusMCBuildMenu(warrior.GetInt("INT_PreBuildType"), kFunctionButton);
        CloseCampaignPages();
      }
      return;
    case kAchieve:
    // Missions are looked up by class alone. Their parameters matter only to the handler that
    // receives them.
    case kHero: RunHandler(TaskBy::MissionClass, task.kind, task); return;
    case kHunt: return MainMenuBar_SwitchToWMState();
    case kResearch: Library_Research_SetFocus(task.param1); return CloseCampaignPages();
    // The number is copied into the function because the Task is a temporary that is gone once the
    // jump returns.
    case kDungeon: return GoIntoCity([dungeon = task.param1] { generalbattle_tryOpenToDungeon(dungeon, true); });
    case kEvents: Event_Open(); return CloseCampaignPages();
  }
}
}  // namespace

// If another guide can start now, it starts instead of the jump. A guide that has pointed at the task doesn't prevent the
// jump.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID) {
  if (Gamelogic_IsGuideRunning()) Cinematic_Guide_MakeWay();
  // The guide is tried in either case; the flag only decides whether a guide that starts stops the
  // jump.
  if (Gamelogic_InitGuide(true) && !MainMenuBar_GetRecommandTaskIgnoreRunningGuide()) return;
  // The exemption counts for one jump.
  MainMenuBar_SetRecommandTaskIgnoreRunningGuide(false);
  const DataRow quest = GetGameData(DataFileQuest, questID ? questID : MainMenuBar_GetRecommandTaskID());
  if (!quest) return;
  // Must come before the jump, whose branches set the button that they need.
  BuildingFunc_Menu_SetNeedFocusMenuType(kNoButton);
  JumpToRecommendedTask(Task(quest), origin);
}

void CommUIFunc_ChapterTaskJump(int missionID) {
  const DataRow mission = GetGameData(DataFileChapterMission, missionID);
  if (!mission) return;
  BuildingFunc_Menu_SetNeedFocusMenuType(kNoButton);
  JumpToMission(Task(mission));
}

void CommUIFunc_TitanTaskJump(const DataRow& task) {
  // Unlike the other two jumps, this one doesn't clear the waiting menu button.
  RunHandler(TaskBy::TitanType, task.GetInt("Type3"), {task.GetInt("Param1"), task.GetInt("Param2"), task.GetInt("Param3")});
}

// A second registration under the same key replaces the first. The function must not be empty,
// because RunHandler calls it without a check.
void Task_On(TaskBy by, int number, std::function<void(const TaskGoal&)> go, Campaign campaign) {
  (*handlers)[{by, number}] = {std::move(go), campaign};
}
// For places that need no parameters: wraps the function in one that ignores the goal.
void Task_On(TaskBy by, int number, std::function<void()> go, Campaign campaign) {
  Task_On(
      by, number, [go = std::move(go)](const TaskGoal&) { go(); }, campaign);
}

// Tasks that don't belong to a feature in this repository.
MODULE(Features, TaskJump) {
  const auto rename = [] { Rename_OpenPage(true); };
  Task_On(TaskBy::QuestParameter, 999, rename);
  Task_On(TaskBy::MissionClass, 516, rename);

  const auto findAlliance = [] {
    // A member of an alliance gets no new page, but the campaign pages close all the same.
    if (GetAccountData().GetPlayerAllianceID() <= 0) FindAlliance();
  };
  Task_On(TaskBy::QuestParameter, 1000, findAlliance, Campaign::Closes);
  Task_On(TaskBy::MissionClass, 501, findAlliance, Campaign::Closes);
  Task_On(TaskBy::TitanType, 3, GoToAlliance);

  const auto heal = [] { Util_FocusMCBuildMenu(MainCity_Type_Hospital, kFunctionButton); };
  const auto healInCity = [] { FocusInCity(MainCity_Type_Hospital); };
  // The quest only focuses the hospital within the city, while the missions below go through
  // Util_FocusMCBuildMenu.
  Task_On(TaskBy::QuestClass, 509, healInCity, Campaign::Closes);
  for (const int kind : {509, 615}) Task_On(TaskBy::MissionClass, kind, heal, Campaign::Closes);

  const auto goToTemple = [] { GoToBuild(MainCity_Type_Temple, kFunctionButton); };
  Task_On(TaskBy::MissionClass, 625, goToTemple, Campaign::Closes);
  Task_On(TaskBy::QuestClass, 515, MainMenuBar_SwitchToWMState);
  Task_On(TaskBy::TitanType, 9, [](const TaskGoal& goal) { Library_Research_SetFocus(goal.param1); });
}
