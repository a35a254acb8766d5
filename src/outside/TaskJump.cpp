#include "outside/TaskJump.h"

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Constellation/Summon.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Progress.h"
#include "Gear/GearForge.h"
#include "Titan/MainPage.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "actor/Bubbles.h"
#include "actor/BuildLink.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Session.h"
#include "core/Text.h"
#include "event/Event.h"
#include "gamestate/MainCityState.h"
#include "generalbattle/Chapter.h"
#include "hero/HeroDetail.h"
#include "hero/HeroHall.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/ProgManager.h"
#include "outside/BuildingFunc.h"
#include "outside/Library.h"
#include "outside/MainMenuBar.h"
#include "outside/Rename.h"
#include "outside/Union.h"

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

struct Task {
  explicit Task(const DataRow& row)
      : type(row.GetInt("INT_Type")),
        kind(row.GetInt("INT_Class")),
        param1(row.GetInt("INT_Param1")),
        param2(row.GetInt("INT_Param2")),
        param3(row.GetInt("INT_Param3")),
        menuButton(row.GetInt("Guide")) {}
  int type, kind, param1, param2, param3, menuButton;
};

void CloseCampaignPages() {
  generalbattle_closeDungeonPage();
  CloseGeneralBattleEntrancePage();
}

// A building that can't be built yet gives way to the one that it needs first.
void GoBuild(int buildingType, int menuButton) {
  const CanBuild check = MainCityBuilding_CanBuildOrLvup(buildingType);
  if (check.can) return Util_FocusMCBuildMenu(buildingType, menuButton);
  if (check.next.type == 0) return;
  TipsManager_ShowTips(GameTextStringReplaceTab(GetGameTextChar("LC_ALERT_prev_building_check_err_name"),
                                                {CommUIFunc_GetCityBuildingNameByType(buildingType),
                                                 CommUIFunc_GetCityBuildingNameByType(check.next.type)}),
                       2);
  Util_FocusMCBuildMenu(check.next.type, kUpgradeButton);
}

// The building that keeps the builders busy.
int BusyBuilding() {
  const int id = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, 0).GetSubParam().GetInt("ProgID");
  return id ? GetActorManager().FindMainCityBuildingById(id).GetBuildType() : 0;
}

void FindAlliance() {
  if (GetAccountData().GetPlayerAllianceID() <= 0) Union_OpenOrFind();
}

void OpenHero(const Task& task) {
  switch (task.kind) {
    case 628: return Hero_Detail_Open(task.param1, HeroFocus_Advance);
    case 629: return Hero_Detail_Open(task.param1, HeroFocus_RankUp);
    case 630: return Hero_Detail_Open(task.param1);
    case 631: return Hero_Detail_Open(task.param1, HeroFocus_Train);
    case 622:  // so the chapters' missions call it
    case 632: return Hero_Detail_Open(task.param1, HeroFocus_Equipment, task.param3);
  }
}

bool InCity() { return GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity; }

// Now, or when the player has come to the city.
void InCityDo(Action action) {
  if (InCity()) return action();
  MainMenuBar_SwitchToMCState();
  gamestate_maincitystate_SetEnterFunc(std::move(action));
}

// ---- The recommended task

// Without leaving the page or map on which the player is.
void FocusInCity(int buildingType) {
  BuildingFunc_Menu_SetNeedFocusMenuType(kFunctionButton);
  Cinematic_FocusCityBuilding(buildingType);
}

void GoAchieve(const Task& task) {
  switch (task.param1) {
    case 5: return Hero_Hall_OpenCanSLGLvupHero();
    case 6: return Hero_Hall_OpenCanLvupHero();
    case 7: return Hero_Hall_OpenCanAdvanceHero();
    case 10: return generalbattle_tryOpenToDungeon(task.param2, true);
    case 999: return Rename_OpenPage(true);
    case 1000: return FindAlliance();
  }
  switch (task.kind) {
    case 509: return FocusInCity(MainCity_Type_Hospital);
    case 515: return MainMenuBar_SwitchToWMState();
    case 518:
    case 519:
    case 520: return Event_Open();
    case 626: return MainMenuBar_FocusSignIn();
    case 627: return MainCityBuilding_TaskFocusHole();
  }
}
constexpr int kLeaveCampaignByParam[] = {5, 6, 7, 1000}, kLeaveCampaignByKind[] = {509, 518, 519, 520, 626, 627};

void GoRecommended(const Task& task, int origin) {
  switch (task.type) {
    case kBuild: {
      const int busy = GetBuildLevel(task.param1) == 0 ? BusyBuilding() : 0;
      if (origin == RECOMMONTASK_FROM_DUNGEON_UI) CloseCampaignPages();
      return busy ? Util_FocusMCBuildMenu(busy, kUpgradeButton) : GoBuild(task.param1, task.menuButton);
    }
    case kTrain:
      if (const DataRow warrior = GetGameData(DataFileWarriorData, task.param1)) {
        FocusInCity(warrior.GetInt("INT_PreBuildType"));
        CloseCampaignPages();
      }
      return;
    case kAchieve:
      GoAchieve(task);
      if (TableFind(kLeaveCampaignByParam, task.param1) || TableFind(kLeaveCampaignByKind, task.kind)) CloseCampaignPages();
      return;
    case kHunt: return MainMenuBar_SwitchToWMState();
    case kResearch: return Library_Research_SetFocus(task.param1);
    case kHero: return OpenHero(task);
  }
}

// ---- A mission of a chapter

void GoAchieveMission(const Task& task) {
  switch (task.kind) {
    case 501: return FindAlliance();
    case 503: return Hero_Hall_OpenCanSLGLvupHero();
    case 509:
    case 615: return Util_FocusMCBuildMenu(MainCity_Type_Hospital, kFunctionButton);
    case 516: return Rename_OpenPage(true);
    case 518: return Event_GotoFirst(1, 10);
    case 520: return Event_GotoFirst(200, 217);
    case 618:
      return GetBuildLevel(MainCity_Type_Library) >= 5 ? Titan_OpenTianMainPage()
                                                       : GoBuild(MainCity_Type_Library, kUpgradeButton);
    case 619: return Constellation_OpenSummonPage();
    case 625: return GoBuild(MainCity_Type_Temple, kFunctionButton);
    case 626: return InCityDo(MainMenuBar_FocusSignIn);
    case 627: return InCityDo(MainCityBuilding_TaskFocusHole);
    case 801: return Hero_Hall_OpenCanTrainHero();
    case 802: return Hero_Hall_OpenCanAdvanceHero();
    case 804: return Hero_Hall_OpenCanLvupHero();
  }
}
constexpr int kMissionsThatLeaveCampaign[] = {501, 503, 509, 615, 625, 626, 627, 802, 804};

void GoMission(const Task& task) {
  switch (task.type) {
    case kBuild: GoBuild(task.param1, task.menuButton); return CloseCampaignPages();
    case kTrain:
      if (const DataRow warrior = GetGameData(DataFileWarriorData, task.param1)) {
        Util_FocusMCBuildMenu(warrior.GetInt("INT_PreBuildType"), kFunctionButton);
        CloseCampaignPages();
      }
      return;
    case kAchieve:
      GoAchieveMission(task);
      if (TableFind(kMissionsThatLeaveCampaign, task.kind)) CloseCampaignPages();
      return;
    case kHunt: return MainMenuBar_SwitchToWMState();
    case kResearch: Library_Research_SetFocus(task.param1); return CloseCampaignPages();
    case kDungeon: return InCityDo([dungeon = task.param1] { generalbattle_tryOpenToDungeon(dungeon, true); });
    case kEvents: Event_Open(); return CloseCampaignPages();
    case kHero: return OpenHero(task);
  }
}
}  // namespace

// A guide that is due leads the player instead, unless it asked for the jump itself.
void CommUIFunc_ExcuteRecommandTask(int origin, int questID) {
  if (Gamelogic_IsGuideRunning()) Cinematic_StopGuide();
  if (Gamelogic_InitGuide(true) && !MainMenuBar_GetRecommandTaskIgnoreRunningGuide()) return;
  MainMenuBar_SetRecommandTaskIgnoreRunningGuide(false);
  const DataRow quest = GetGameData(DataFileQuest, questID ? questID : MainMenuBar_GetRecommandTaskID());
  if (!quest) return;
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
  const int param1 = task.GetInt("Param1");
  switch (task.GetInt("Type3")) {
    case 3: return Union_OpenOrFind();
    case 7: return GearForge_OpenPage(param1 * 100 + task.GetInt("Param2"));
    case 9: return Library_Research_SetFocus(param1);
    case 15: return UI_ClosePageLayerByName("UI/Titan_Tasks");
    case 22: return Hero_Detail_Open(param1, HeroFocus_Equipment, task.GetInt("Param3"));
  }
}

MODULE(Pages, TaskJump) {
  Jump_On("comebackcity", [] { UI_CloseAllPageLayerByZOrder(); });
  Jump_On("showtips", 1, [](const JumpCommand& command) { Tip(command.text(2)); });
  Jump_On("focusbuildingmenu", 2, [](const JumpCommand& command) { GoBuild(command.number(2), kNoButton); });
  MainMenuBar_OnTouch(MenuBar::kTask, [] { CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI); });
  MainMenuBar_OnTouch(MenuBar::kAttackWarning, [] { GoBuild(MainCity_Type_Tower, kNoButton); });
}
