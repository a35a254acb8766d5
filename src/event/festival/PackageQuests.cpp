/*
 * Shows quests and their rewards on the page layout that the pack store also uses. Quest lists
 * live in the shared event data and are painted by PaintQuests, while the rewards for levels have
 * a message of their own, kept in the state here and painted by PaintLevels. Each quest's button
 * either leads to where the quest is done or claims its reward. Data handed in by external pages
 * is passed to the same handlers as the quest notifications.
 */
#include "event/festival/PackageQuests.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/ItemRow.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "event/EventPage.h"
#include "event/Quests.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/task3.pb.h"
#include "store/DiamondShop.h"

using protocol::NewUserTask;
using protocol::NewUserTaskInfo;
using protocol::TurntableQuest;
using Quests = Held<protocol::TurntableQuestList>;

namespace {
constexpr char kPage[] = "UI/Event_Package";
// Membership decides two things below: these quests show progress in their title, and their button
// follows the Jump of their data row. The others lead to the diamond shop.
constexpr int kResearch[] = {SOLO_EVENT_RESEARCH_CARNIVAL, SOLO_EVENT_TRAINING_FEAST};
constexpr int kPaid[] = {SOLO_EVENT_TOTAL_PAY, SOLO_EVENT_ALL_TOTAL_PAY, SOLO_EVENT_TOTAL_PAY_1, SOLO_EVENT_TOTAL_PAY_2};

struct State {
  Held<NewUserTaskInfo> m_levels;  // a newcomer's rewards for levels of the senate
} state;

// ---- What a quest requires

std::string PointsText(double points) {
  char text[32];
  // Whole numbers lose their decimals and others get two: 12 gives "12" and 12.5 gives "12.50".
  // Longer text is cut to fit the buffer.
  std::snprintf(text, sizeof text, points == std::floor(points) ? "%.0f" : "%.2f", points);
  return text;
}

// Picks the title by event type, and the order of the tests matters: a payday quest with a Score
// of 1 still speaks of days, because it returns before the test for free rewards.
std::string TitleOf(const TurntableQuest& quest, const zgame::DataRow& row) {
  const std::string& score = row.GetChar("Score");
  const int type = quest.eventtype();
  // With 12.5 points out of 40, the title ends in "(12.50/40)".
  if (TableFind(kResearch, type)) {
    const std::string most = ToText(Quest_Progress(row, 0).most);
    return Quest_Text(row, most) + "(" + PointsText(quest.curpoint()) + "/" + most + ")";
  }
  if (type == SOLO_EVENT_PAYDAYS) return GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_TOTAL_PAY_DAYS"), {score});
  // A Score of 1 means a free reward, except in SOLO_EVENT_TOTAL_PAY, where 1 is shown as an
  // ordinary amount.
  if (type != SOLO_EVENT_TOTAL_PAY && ToInt(score) == 1) return GetGameTextChar("LC_EVENT_FREE_GET");
  return GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_TotalPay_1"), {score});
}

// Goes to where an unfinished quest is done. If the quest requires a purchase, that is the diamond shop.
void GoToQuest(int type, const std::string& jump) {
  TableFind(kResearch, type) ? Util_JumpCmdStr(jump) : MainMenuBar_OpenDiamondShop();
}

// ---- The page

Layout AddRow(const Node& page, const std::string& title, const ItemList& items) {
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Free"));
  Write(row, "Text", title);
  UI_ShowFirstItems(row, items, GetGameTextChar("LC_EVENT_EVENT_Monster_siege_8"));
  return row;
}

void AddQuest(const Node& page, const TurntableQuest& quest) {
  const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
  // A quest without a data row still gets a row with its items, but no title, and its button stays
  // disabled.
  const Layout row = AddRow(page, data ? TitleOf(quest, data) : "", quest.items());
  const bool open = quest.status() == QSTATUS_NORMAL, claimed = quest.status() == QSTATUS_REWARD;
  const Button act = UI_GetButton(row, "Act");
  act.loadTextureNormal(open ? "ui_button_3.png" : "ui_button_2.png");
  // Only research and training quests can lack a destination, since the rest go to the diamond
  // shop.
  const bool leads = !TableFind(kResearch, quest.eventtype()) || !data.GetChar("Jump").empty();
  // An open research quest with an empty Jump is disabled, a finished one can be claimed, and a
  // claimed one is disabled again.
  act.setEnabled(data && !claimed && (!open || leads));
  Say(row, "Act",
      open      ? "LC_EVENT_EVENT_World_BOSS_7"
      : claimed ? "LC_EVENT_Daily_recharge_btn_1"
                : "LC_EVENT_Daily_recharge_btn_2");
  // Captures copies, because `quest` and `data` belong to the painting and the handler runs later.
  // `open` fixes what the button does until the next repaint.
  OnTouch(row, "Act", [open, type = quest.eventtype(), id = quest.id(), jump = data.GetChar("Jump")] {
    open ? GoToQuest(type, jump) : Quest_Claim(type, id);
  });
}

// Resets what the previous painting left behind. Without hasEnd, both the time and the name are
// hidden.
void PreparePage(const EventPage& page, bool hasEnd = true) {
  for (const char* control : {"Time", "Name"}) Show(page, control, hasEnd);
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  Show(page, "Empty", false);
  UI_GetListView(page, "List").removeAllItems();
}

void PaintQuests(const EventPage& page) {
  PreparePage(page);
  const auto& quests = page.data().quests->quests();
  const bool showsTotal = page.type == SOLO_EVENT_TOTAL_PAY || page.type == SOLO_EVENT_ALL_TOTAL_PAY;
  Show(page, "Points", showsTotal);
  double most = 0;
  for (const TurntableQuest& quest : quests) {
    AddQuest(page, quest);
    // Each quest carries its own count, so the total shown is the highest one: counts of 5 and 20
    // give 20. With no quests the text stays empty instead of showing 0.
    most = std::max(most, quest.curpoint());
  }
  Say(page, "Points", "LC_EVENT_TotalPay_Point_num", {quests.empty() ? "" : Short(most)});
}

// The rewards for levels have no button: the player receives them automatically.
void PaintLevels(const EventPage& page) {
  PreparePage(page, false);
  Show(page, "Points", false);
  // The tasks are already in display order, because Event_NewUserTaskAck sorts them on arrival.
  for (const NewUserTask& task : state.m_levels->tasks()) {
    const Layout row =
        AddRow(page, GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_PlayerLevelQuset_Name_1"), {task.stanelv()}),
               task.awards());
    Show(row, "Act", false);
    Show(row, "Claimed", task.status() == TASK_STATUS_AWARD);
  }
}

// ---- Data from external pages

void StoreQuests(Quests quests, int type) {
  // Fills in the type only if the message has none; a list that names another event keeps it and
  // is stored there.
  if (!quests->has_eventtype()) quests.edit().set_eventtype(type);
  Event_TurntableQuestListNtf(quests);
}
void MarkClaimed(int type, int id) {
  const Quests held = Event_Data(type).quests;
  // Changes a copy, not the held list, and sends it through the handler for a changed quest. Ends
  // at the first match; an unknown id changes nothing.
  for (TurntableQuest quest : held->quests()) {
    if (quest.id() != id) continue;
    quest.set_status(QSTATUS_REWARD);
    return Event_TurntableQuestNtf(quest);
  }
}
void OpenLast() {
  // Takes its own handle to the detail for the test and the call. Without a detail, nothing opens.
  if (const Held<protocol::ProEventDetailInfo> detail = g_eventEventDetail) EventPage_Open(detail->info().type());
}
}  // namespace

void Event_NewResearchEventOpen() {
  if (Event_Data(g_eventEventDetail->info().type()).quests) OpenLast();
}
// PaintLevels reads m_levels, so the page does not open before the levels have arrived.
void Event_NewUserTaskOpen() {
  if (state.m_levels) OpenLast();
}
void Event_TotalPayOpen() { OpenLast(); }
bool Event_TotalPayHasReward() { return std::ranges::any_of(kPaid, Quest_CanClaim); }

void Event_NewResearchRefreshRefresh(Quests quests) { StoreQuests(quests, SOLO_EVENT_RESEARCH_CARNIVAL); }
void Event_PackageMissionRefresh(Quests quests) { StoreQuests(quests, SOLO_EVENT_PAYDAYS); }
void Event_PackageMissionFinsh(int quest) { MarkClaimed(SOLO_EVENT_PAYDAYS, quest); }
void Event_TotalPayMissionRefresh(Quests quests) { StoreQuests(quests, SOLO_EVENT_TOTAL_PAY); }
// The caller gives no event type, so each paid event is searched for the quest id.
void Event_TotalPayMissionFinsh(int quest) {
  for (const int type : kPaid) MarkClaimed(type, quest);
}

void Event_NewUserTaskAck(Held<NewUserTaskInfo> levels) {
  // Puts received rewards last and orders each group by id: tasks 3 (received), 5 and 4 become 4,
  // 5, 3.
  std::ranges::sort(*levels.edit().mutable_tasks(), {},
                    [](const NewUserTask& task) { return std::pair(task.status() == TASK_STATUS_AWARD, task.taskid()); });
  state.m_levels = levels;
  // Announced only after the levels are stored, so that a page painted in response finds the new
  // data.
  Event_Came(SOLO_EVENT_LEVEL_UP, NEW_USER_TASK_ACK);
}

MODULE(Events, PackageQuests) {
  // Drops the levels held from before, so Event_NewUserTaskOpen waits for a new response.
  state = {};
  std::vector<int> types(std::begin(kPaid), std::end(kPaid));
  types.insert(types.end(), {SOLO_EVENT_RESEARCH_CARNIVAL, SOLO_EVENT_TRAINING_FEAST, SOLO_EVENT_PAYDAYS});
  for (const int type : types)
    Event_Is({type},
             {.asks = {Later(AskQuests), AskDetail}, .page = kPage, .paint = PaintQuests, .hasReward = Quest_CanClaim});
  // Registered apart from the loop because levels use another request and another painter, and
  // have no reward to claim.
  Event_Is({SOLO_EVENT_LEVEL_UP},
           {.asks = {AskFor(NEW_USER_TASK_REQ, NEW_USER_TASK_ACK), AskDetail}, .page = kPage, .paint = PaintLevels});
  HANDLE(NEW_USER_TASK_ACK, Event_NewUserTaskAck);
}
