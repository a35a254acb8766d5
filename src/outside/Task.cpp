/*
 * Keeps what the server tells about chapters and city tasks, and paints the tasks' page from it.
 * Opening the page only sends a request; the page appears when the answer about the chapter's
 * enemy arrives. The message handlers store their data first and then signal Tasks_Changed, which
 * repaints an open page. Buttons on the page send requests or jump to the place of a task, and the
 * next message from the server brings the new state.
 */
#include "outside/Task.h"

#include "Cinematic/GuideTriggers.h"
#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/March.h"
#include "Enum/Task.h"
#include "Fight/ArmyBattle.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/dungeon/Roguelike.h"
#include "gamestate/CityTasks.h"
#include "gamestate/TaskJump.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "outside/SendPage.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/quest.pb.h"
#include "protobuf/shop2.pb.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Task_NewDetail", kLineup[] = "UI/Task_SoldierInfo";

struct State {
  Held<protocol::ProExchangeStoreList> m_sevenDays;
  Held<protocol::ChapterMissionList> m_chapter;  // the current chapter
  Held<protocol::ChapterMonsterInfo> m_enemy;    // the enemy at the end of the chapter
  Wanted m_pageRequest, m_chapterRequest;        // for the page; for a claimed reward or a chosen direction
} state;

constexpr int kBuildQuest = 1;  // INT_Type of a task to bring a building to a certain level

// Returns whether the player has beaten the enemy of the chapter, but hasn't claimed the reward.
bool HasReward() {
  // An enemy that can't be challenged counts as beaten. Without a chapter there is no reward.
  return state.m_chapter && !state.m_chapter->canchallengeboss() && !state.m_chapter->info().ischapterrewarded();
}
}  // namespace

Changed Tasks_Changed;

// ---- The tasks of the city

// Returns the first task whose building hasn't reached its level, or 0. The table is in the order in which a city grows.
int Task_List_GetCurrRecommendTaskID() {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileQuest); ++i) {
    const zgame::DataRow quest = GetDataManager().GetGameDataByIndex(DataFileQuest, i);
    // INT_Param1 is the building's type and INT_Param2 the level to reach. With a building at
    // level 3, a row that asks for level 3 is passed over and one that asks for level 4 is
    // returned.
    if (quest.GetInt("INT_Type") == kBuildQuest && GetBuildLevel(quest.GetInt("INT_Param1")) < quest.GetInt("INT_Param2"))
      return quest.GetInt("ID");
  }
  return 0;
}

int Task_NeedShowBillBoardFloat() {
  // A reward to claim outranks open tasks, so kTasksToDo means that nothing is waiting to be
  // claimed.
  const bool rewarded = CityTask_GetFinished() || HasReward();
  return rewarded ? kTaskRewards : Task_List_GetCurrRecommendTaskID() ? kTasksToDo : kNoTasks;
}

// ---- The chapter's page

Held<protocol::ChapterMissionList> Task_Detail_GetChapterDetail() { return state.m_chapter; }

namespace {
// A finished task comes before the recommended one, and its button claims the reward instead of
// leading to a building. If there is neither, the ID is 0 and the button is hidden.
void ShowCityTask(const Page& page) {
  const int finished = CityTask_GetFinished();
  const int task = finished ? finished : Task_List_GetCurrRecommendTaskID();
  Write(page, "Task", CityTask_GetText(task));
  Show(page, "Go", task != 0);
  Say(page, "Go", finished ? "LC_QUEST_Quest_button1" : "LC_COMMON_Position");
  // Keeps the ID that was painted, so a tap does what the button's text says.
  OnTouch(page, "Go", [finished] {
    if (finished) return CityTask_Claim(finished);
    UI_CloseAllPageLayerByZOrder();
    CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI);
  });
}

// The button shows the level to reach, and a tap on it tells the level reached so far. The
// callbacks hold copies of the text and the ID, because a new chapter message can replace the one
// that `told` belongs to.
void ShowTask(const Node& row, const protocol::ChapterMissionNode& told) {
  const zgame::DataRow task = GetGameData(DataFileChapterMission, told.id());
  const std::string name = CommUIFunc_GetCityBuildingNameByType(task.GetInt("INT_Param1"));
  UI_GetButton(row, "About").setTitleText(name + " " + LevelText(told.value()));
  OnTouch(row, "About", [now = name + " " + LevelText(told.curvalue())] { Tip("LC_QUEST_So_Far", {now}); });
  const bool done = told.status() == TASK_STATUS_FINISH;
  Show(row, "Done", done);
  Show(row, "Lead", !done);
  Say(row, "Lead", "LC_COMMON_Position");
  OnTouch(row, "Lead", [id = told.id()] { CommUIFunc_ChapterTaskJump(id); });
}

// Keeps the rows, because a guide may point at one.
void ShowTasks(const Page& page) {
  const ListView rows = UI_GetListView(page, "Tasks");
  const auto& tasks = state.m_chapter->list();
  while (rows.getItemsCount() > tasks.size()) rows.removeItem(rows.getItemsCount() - 1);
  // Rows are reused by position, and new ones are added only when they run out. If five rows meet
  // three tasks, the last two rows have been removed above and the other three are filled again.
  for (int i = 0; i < tasks.size(); ++i)
    ShowTask(i < rows.getItemsCount() ? rows.getItem(i) : UI_AddRow(rows, UI_GetNode(page, "Row")), tasks[i]);
}

void OpenEnemyLineup() {
  const Page page = UI_OpenAnew(kLineup);
  // Read at the time of the tap, so the lineup is that of the enemy received last.
  const protocol::ChapterMonsterInfo& told = *state.m_enemy;
  const zgame::DataRow enemy = GetGameData(DataFileTypePVEEnemy, told.enemyid());
  Say(page, "Name", enemy.GetChar("Name"));
  UI_GetImageView(page, "Portrait").loadTexture(enemy.GetChar("Icon"));
  std::vector<int> heroes;
  for (const protocol::GroupHeroInfo& hero : told.heros()) heroes.push_back(hero.heroid());
  ShowLineup(page, heroes, {told.armyinfo().begin(), told.armyinfo().end()});
}

// The same ID goes to the fight and, as the second parameter, to the page where the player chooses
// troops. The guide for this enemy is considered after that page has been requested.
void Challenge(int enemy) {
  wildPVPFight_SetCurrentChapterMissionEnemyID(enemy);
  Soldier_Send_OpenSendPage({.sendType = SEND_TYPE_ATTACK_WILD_MONSTER_STORY, .params = {0, enemy}});
  Gamelogic_UpdateAndRunAttackTaskEnemyGuide(enemy);
}

void ShowEnemy(const Node& panel) {
  const int id = state.m_enemy->enemyid();
  const zgame::DataRow enemy = GetGameData(DataFileTypePVEEnemy, id);
  // Hidden if the table doesn't know the enemy. ShowReward uses the opposite of canchallengeboss,
  // so the two panels don't show together.
  panel.setVisible(enemy && state.m_chapter->canchallengeboss());
  UI_GetImageView(panel, "Icon").loadTexture(enemy.GetChar("Icon"));
  Write(panel, "Name", GetGameTextChar(enemy.GetChar("Name")) + " " + LevelText(enemy.GetInt("Level")));
  UI_ShowFirstItems(panel, state.m_chapter->items(), "");
  Say(panel, "Challenge", "LC_COMMON_GodFaith_Battle_Button1");
  OnTouch(panel, "Challenge", [id] { Challenge(id); });
  Say(panel, "Scout", "LC_MAP_Ui_button8");
  OnTouch(panel, "Scout", OpenEnemyLineup);
}

// Once the enemy is beaten, the panel has two forms: with a reward to claim it shows the items and
// the button; after the claim it shows just a closing text, with an empty list of items.
void ShowReward(const Node& panel) {
  panel.setVisible(!state.m_chapter->canchallengeboss());
  const bool waits = HasReward();
  Say(panel, "Beaten", waits ? "LC_QUEST_ChapterBoss_Win" : "LC_QUEST_Story_Over");
  UI_ShowFirstItems(panel, waits ? ItemList(state.m_chapter->items()) : ItemList(), "");
  Show(panel, "Claim", waits);
  Say(panel, "Claim", "LC_QUEST_Quest_button1");
  OnTouch(panel, "Claim", [] { Request(CHAPTER_REWARD_REQ, state.m_chapterRequest); });
}

// Asks what the next chapter should bring. The choices are shown after a tap on this question.
void ShowDirections(const Node& panel) {
  Say(panel, "Choose", "LC_QUEST_Next_Chapter");
  const auto& ways = state.m_chapter->chapterreward();
  OnTouch(panel, "Choose", [](const Node& choose) { Show(choose.getParent(), "Ways"); });
  // Hides the choices if there are none, but otherwise leaves them as they are. Showing or hiding
  // them here on each paint would undo what the player's tap has done.
  if (ways.empty()) Show(panel, "Ways", false);
  for (const protocol::ChapterReward& told : ways) {
    // The page has a node for each direction that it can show, named by number: chapter 3 needs
    // "Direction3". A direction without a node is skipped.
    const Node way = UI_Find(panel, "Direction" + std::to_string(told.chapter()));
    if (!way) continue;
    Say(way, "Name", "LC_QUEST_Way_" + std::to_string(told.chapter()));
    UI_ShowFirstItems(way, told.items(), "");
    OnTouch(way, "Picture", [id = told.chapter()] { Request(CHAPTER_DIRECTION_REQ, id, state.m_chapterRequest); });
  }
}

// Fills the whole page from the stored state, so it can run after any change. Until a chapter has
// arrived, the title is the general one and the part for the current chapter is hidden.
void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  const bool told = bool(state.m_chapter);
  Say(page, "Title", told ? "LC_QUEST_Chapter" : "LC_QUEST_Task", {state.m_chapter->chapter()});
  ShowCityTask(page);
  Show(page, "Current", told && !state.m_chapter->newchapter());
  Show(page, "Directions", state.m_chapter->newchapter());
  ShowTasks(page);
  ShowEnemy(UI_GetNode(page, "Boss"));
  ShowReward(UI_GetNode(page, "Reward"));
  ShowDirections(UI_GetNode(page, "Directions"));
}

void OnEnemy(Held<protocol::ChapterMonsterInfo> enemy) {
  state.m_enemy = enemy;
  // Without a waiting request from Task_Detail_OpenSwitchDetailPage, the message is just news and
  // must not open the page.
  if (!Answered(state.m_pageRequest)) return Tasks_Changed();
  const Page page = UI_OpenPage(kPage);
  Tasks_Changed.on(page, Paint);
  // Sent without m_pageRequest, so the answer repaints the open page and doesn't open it anew.
  Outdated.on(page, [] { Packet_Cmd(CHAPTER_BOSS_INFO_REQ); });
  Paint();
  // Comes after the first paint, because a guide may point at a row of the page.
  if (HasReward()) Gamelogic_UpdateAndRunFinishOneChapterGuide(state.m_chapter->chapter());
}

// Ends the wait for a claimed reward or a chosen direction, if there is one. The chapter must be
// stored before the signal, since Paint reads it from the state.
void OnChapter(Held<protocol::ChapterMissionList> chapter) {
  Answered(state.m_chapterRequest);
  state.m_chapter = chapter;
  Tasks_Changed();
}

void OnQuests(Held<protocol::QuestListAckInfo> list) {
  zgame::CQuestListInfo& quests = GetAccountData().GetQuestListInfo();
  // The message replaces the list; without this, quests that it no longer contains would remain.
  quests.Clear();
  for (const protocol::QuestBasicInfo& quest : list->listinfo())
    quests.Make(quest.id()).GetSubParam().SetInt("Status", quest.status());
  Tasks_Changed();
}
}  // namespace

// The page also shows the next task of the city, above those of the chapter.
void Task_Detail_OpenSwitchDetailPage(int list, int) {
  const bool isForCity = list == g_Task_List_Task2;
  // With no city task to claim or to do, the player gets a tip and no request is sent.
  if (isForCity && !CityTask_GetFinished() && !Task_List_GetCurrRecommendTaskID()) return Tip("LC_QUEST_City_Over");
  if (isForCity) Tip("LC_QUEST_City_Next");
  Request(CHAPTER_BOSS_INFO_REQ, state.m_pageRequest);
}

void Task_SetSevenDaysExchangeList(Held<protocol::ProExchangeStoreList> list) { state.m_sevenDays = list; }
Held<protocol::ProExchangeStoreList> Task_GetSevenDaysExchangeList() { return state.m_sevenDays; }
void Task_Detail_RefreshCurrActive7DaysTab() { Note(__func__); }

void Task_Detail_PerClear() { Note(__func__); }
void Task_List_PerClear() { Note(__func__); }
// Resets the whole state: not just the seven days' list, but also the chapter, its enemy and the
// requests being waited for.
void Task_SevenDaysMissions_PerClear() { state = {}; }

MODULE(Pages, Task) {
  state = {};
  HANDLE(CHAPTER_BOSS_INFO_ACK, OnEnemy);
  HANDLE(CHAPTER_MISSION_NTF, OnChapter);
  HANDLE(QUEST_LIST_NTF, OnQuests);
}
