#include "outside/Task.h"

#include "Cinematic/GuideTriggers.h"
#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/March.h"
#include "Fight/ArmyBattle.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/dungeon/Roguelike.h"
#include "hero/Formation.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"
#include "outside/SendPage.h"
#include "outside/TaskJump.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/shop2.pb.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Task_NewDetail", kLineup[] = "UI/Task_SoldierInfo";

struct State {
  Held<protocol::ProExchangeStoreList> m_sevenDays;
  Wanted m_wanted;  // the page
} state;

constexpr int kBuild = 1;  // a quest to have a building at a level
}  // namespace

// The quests stand in the order in which a city grows: the first building that isn't there yet.
int Task_List_GetCurrRecommendTaskID() {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileQuest); ++i) {
    const zgame::DataRow quest = GetDataManager().GetGameDataByIndex(DataFileQuest, i);
    if (quest.GetInt("INT_Type") == kBuild && GetBuildLevel(quest.GetInt("INT_Param1")) < quest.GetInt("INT_Param2"))
      return quest.GetInt("ID");
  }
  return 0;
}

int Task_NeedShowBillBoardFloat() { return Task_List_GetCurrRecommendTaskID() ? kTasksToDo : kNoTasks; }

// ---- The page

namespace {
void ChallengeBoss(int enemy) {
  wildPVPFight_SetCurrentChapterMissionEnemyID(enemy);
  Hero_Formation_OpenPage({.sendType = SEND_TYPE_ATTACK_WILD_MONSTER_STORY, .params = {0, enemy}});
  Gamelogic_UpdateAndRunAttackTaskEnemyGuide(enemy);
}

void ShowWhomHeLeads(const protocol::ChapterMonsterInfo& boss) {
  const Page page = UI_OpenAnew(kLineup);
  UI_CloseOnTouch(page, "Close");
  const zgame::DataRow enemy = GetGameData(DataFileTypePVEEnemy, boss.enemyid());
  Say(page, "Name", enemy.GetChar("Name"));
  UI_GetImageView(page, "Portrait").loadTexture(enemy.GetChar("Icon"));
  std::vector<int> heroes;
  for (const protocol::GroupHeroInfo& hero : boss.heros()) heroes.push_back(hero.heroid());
  ShowLineup(page, heroes, {boss.armyinfo().begin(), boss.armyinfo().end()});
}

// A building to have at a level: the other tasks are told by their own pages.
void ShowTasks(const Page& page) {
  const ListView tasks = UI_GetListView(page, "Tasks");
  tasks.removeAllItems();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileChapterMission); ++i) {
    const zgame::DataRow task = GetDataManager().GetGameDataByIndex(DataFileChapterMission, i);
    if (task.GetInt("INT_Type") != kBuild) continue;
    const int building = task.GetInt("INT_Param1"), level = task.GetInt("INT_Param2");
    const std::string name = CommUIFunc_GetCityBuildingNameByType(building);
    const Layout row = UI_AddRow(tasks, UI_GetNode(page, "Row"));
    UI_GetButton(row, "About").setTitleText(name + " " + LevelText(level));
    OnTouch(row, "About", [=] { TipsManager_ShowTips(name + " " + LevelText(GetBuildLevel(building))); });
    const bool done = GetBuildLevel(building) >= level;
    Show(row, "Done", done);
    Show(row, "Lead", !done);
    Say(row, "Lead", "LC_COMMON_Position");
    OnTouch(row, "Lead", [id = task.GetInt("ID")] { CommUIFunc_ChapterTaskJump(id); });
  }
}

void ShowBoss(const Node& panel, const protocol::ChapterMonsterInfo& told) {
  const int enemy = told.enemyid();
  const zgame::DataRow boss = GetGameData(DataFileTypePVEEnemy, enemy);
  panel.setVisible(bool(boss));
  if (!boss) return;
  UI_GetImageView(panel, "Icon").loadTexture(boss.GetChar("Icon"));
  Write(panel, "Name", GetGameTextChar(boss.GetChar("Name")) + " " + LevelText(boss.GetInt("Level")));
  UI_ShowFirstItems(panel, GetItemList(boss.GetChar("Award1")), "");
  Say(panel, "Challenge", "LC_COMMON_GodFaith_Battle_Button1");
  OnTouch(panel, "Challenge", [enemy] { ChallengeBoss(enemy); });
  Say(panel, "Scout", "LC_MAP_Ui_button8");
  OnTouch(panel, "Scout", [told] { ShowWhomHeLeads(told); });
}

void OnBoss(const protocol::ChapterMonsterInfo& boss) {
  if (!state.m_wanted.Take()) return;
  WaitingConnnect_End();
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_CloseOnTouch(page, "Close");
  Say(page, "Title", "LC_QUEST_Task");
  Write(page, "Task", MainMenuBar_GetRecommandTaskText());
  Say(page, "Go", "LC_COMMON_Position");
  Show(page, "Go", MainMenuBar_GetRecommandTaskID() != 0);
  OnTouch(page, "Go", [] {
    UI_CloseAllPageLayerByZOrder();
    CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI);
  });
  ShowTasks(page);
  ShowBoss(UI_GetNode(page, "Boss"), boss);
}
}  // namespace

void Task_Detail_OpenSwitchDetailPage(int, int) {
  state.m_wanted.Ask();
  WaitingConnnect_Start();
  Packet_Cmd(CHAPTER_BOSS_INFO_REQ);
}

Held<protocol::ChapterMissionList> Task_Detail_GetChapterDetail() { return {}; }

void Task_SetSevenDaysExchangeList(Held<protocol::ProExchangeStoreList> list) { state.m_sevenDays = list; }
Held<protocol::ProExchangeStoreList> Task_GetSevenDaysExchangeList() { return state.m_sevenDays; }
void Task_Detail_RefreshCurrActive7DaysTab() { Note(__func__); }

void Task_Detail_PerClear() { Note(__func__); }
void Task_List_PerClear() { Note(__func__); }
void Task_SevenDaysMissions_PerClear() { state = {}; }

MODULE(Pages, Task) {
  state = {};
  HANDLE(CHAPTER_BOSS_INFO_ACK, OnBoss);
  Logout_OnCleanUp(LogoutPlace::Task_Detail, Task_Detail_PerClear);
  Logout_OnCleanUp(LogoutPlace::Task_List, Task_List_PerClear);
  Logout_OnCleanUp(LogoutPlace::Task_SevenDaysMissions, Task_SevenDaysMissions_PerClear);
}
