/*
 * Keeps the stored quests of events in step with the server, sends claims and draws quest rows.
 * Received lists, single quests and claim responses change the list in the event data, sort it
 * again and then announce the news to the pages. A claim is sent with one of the Wanted objects in
 * `state`, and the response is checked against the same one before the reward is shown. The
 * drawing functions combine a stored quest with its row in the quest table and take the goal from
 * Quest_Progress, since the table can count in a smaller unit.
 */
#include "event/Quests.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "event/EventPage.h"
#include "protobuf/draw3.pb.h"

using protocol::TurntableQuest;
using protocol::TurntableQuestList;

namespace {
// Claims from taps and from the background are tracked apart, so both can be pending at once.
// m_backgroundQuest keeps its ID after the response, so it means something only while
// m_backgroundClaim is asked.
struct State {
  Wanted m_questClaim, m_chestClaim;
  Wanted m_backgroundClaim;
  int m_backgroundQuest = 0;
} state;

// The position in kOrder is the first part of the key: claimable quest 7 gets {0, 7} and comes
// before quest 3 in progress with {1, 3}. A status that isn't in the array gets 3 and goes last.
std::pair<int, int> SortKeyOf(const TurntableQuest& quest) {
  constexpr int kOrder[] = {QSTATUS_FINISH, QSTATUS_NORMAL, QSTATUS_REWARD};
  return {static_cast<int>(std::ranges::find(kOrder, quest.status()) - kOrder), quest.id()};
}
void Sort(TurntableQuestList& list) {
  std::sort(list.mutable_quests()->begin(), list.mutable_quests()->end(), Event_TurntableQuestListCompare);
}

// Changes the stored quests of an event and refreshes its pages.
template <class Change>
void ChangeQuests(int type, int answer, Change change) {
  // Without a stored list there is nothing to change, but the news below still goes out.
  if (Held<TurntableQuestList>& held = Event_EditData(type).quests; held) {
    for (TurntableQuest& quest : *held.edit().mutable_quests()) change(quest);
    // The status is part of the sort key, so the order can be wrong after a change. Sorting inside
    // the loop would move quests under the iterator, and some could be skipped or visited twice.
    Sort(held.edit());
  }
  Event_News(type, answer);
}
}  // namespace

bool Event_TurntableQuestListCompare(const TurntableQuest& one, const TurntableQuest& other) {
  return SortKeyOf(one) < SortKeyOf(other);
}

void Event_TurntableQuestListNtf(Held<TurntableQuestList> list) {
  // Quest_ShowState takes the event type from the quest itself when it sets up a claim or jump, so
  // each quest needs the type of its list.
  for (TurntableQuest& quest : *list.edit().mutable_quests()) quest.set_eventtype(list->eventtype());
  Sort(list.edit());
  Event_Keep(list->eventtype(), TURNTABLE_QUEST_LIST_NTF, &EventData::quests, list);
}

void Event_TurntableQuestNtf(const TurntableQuest& news) {
  ChangeQuests(news.eventtype(), TURNTABLE_QUEST_NTF, [&](TurntableQuest& quest) {
    // Replaces the whole quest, not just its status. A quest whose ID isn't in the stored list is
    // ignored, not added.
    if (quest.id() == news.id()) quest = news;
  });
}

// The server can send the quest's new state before this response, after it, or not at all.
void Event_TurntableQuestRewardAck(const protocol::TurntableRewardAck& reward) {
  std::vector<int> claimed(reward.idlist().begin(), reward.idlist().end());
  // A response names several quests in idlist or a single one in id. The list takes precedence.
  if (claimed.empty()) claimed = {reward.id()};
  // Must be stored before ChangeQuests, which announces the news: a page that refreshes on it can
  // then already read which quests were claimed.
  Event_EditData(reward.eventtype()).claimed = claimed;
  ChangeQuests(reward.eventtype(), TURNTABLE_QUEST_REWARD_ACK, [&](TurntableQuest& quest) {
    // Changes a quest only while it is still claimable. If the server has already sent a newer
    // state, such as a quest in progress again, that state stays.
    if (quest.status() == QSTATUS_FINISH && TableFind(claimed, quest.id())) quest.set_status(QSTATUS_REWARD);
  });
  // The ID alone isn't enough, because it remains from an earlier background claim. Both tests
  // together pick the Wanted that this response belongs to, and the other one stays pending.
  const bool isBackground = reward.id() == state.m_backgroundQuest && state.m_backgroundClaim.IsAsked();
  if (Answered(isBackground ? state.m_backgroundClaim : state.m_questClaim))
    RewardShowManager_ShowItemReward(reward.items());
}

bool Quest_CanClaim(int type) {
  // An event that is no longer listed has nothing to claim, even if its quests are still stored.
  // Testing this first also means that the quests of an unlisted event aren't read.
  return Event_HasEventByType(type) &&
         std::ranges::any_of(Event_Data(type).quests->quests(),
                             [](const TurntableQuest& quest) { return quest.status() == QSTATUS_FINISH; });
}
bool Event_QuestHasFinish() { return Quest_CanClaim(SOLO_EVENT_WEEK_2); }
bool Event_ConstellationHasFinish() { return Quest_CanClaim(SOLO_EVENT_MISSION); }
bool Event_TurntableQuestHasFinish() {
  return std::ranges::any_of(std::array{SPECIAL_EVENT_TURN_TABLE, SOLO_EVENT_START_TURN_TABLE, SOLO_EVENT_RUNE_PKG},
                             Quest_CanClaim);
}

void Event_TurntableQuestRedPointReresh() {
  if (const Page page = UI_GetPageLayerByName("UI/Event_Turntable"))
    Show(page, "QuestsRed", Event_TurntableQuestHasFinish());
}

void Quest_Claim(int type, int id, bool quietly) {
  // There is room for one background ID, so check Quest_IsClaimedQuietly before starting another
  // such claim. A second one would replace the ID that the first response is compared with.
  if (quietly) state.m_backgroundQuest = id;
  protocol::TurntableRewardReq request;
  request.set_type(type);
  request.set_id(id);
  Request(TURNTABLE_QUEST_REWARD_REQ, request, quietly ? state.m_backgroundClaim : state.m_questClaim, !quietly);
}

bool Quest_IsClaimedQuietly() { return state.m_backgroundClaim.IsAsked(); }

// Uses the same message as a quest claim, with the chest's index in the ID field. The command
// tells the two apart.
void Chest_Claim(int type, int index, int senior) {
  protocol::TurntableRewardReq request;
  request.set_type(type);
  request.set_id(index);
  request.set_senior(senior);
  Request(TURNTABLE_CHEST_REWARD_REQ, request, state.m_chestClaim);
}
bool Chest_CanClaim(int type, int senior) {
  const Held<TurntableQuestList> list = Event_Data(type).quests;
  return std::ranges::any_of(senior ? list->seniorchests() : list->chests(), [&](const protocol::ProChest& chest) {
    // Reaching the threshold exactly is enough: with 300 points, an unclaimed chest at 300 counts
    // and one at 301 doesn't.
    return chest.point() <= list->curpoint() && chest.status() == AWARD_UNRECEIVE;
  });
}
void Event_TURNTABLE_CHEST_REWARD_ACK(const protocol::TurntableRewardAck& reward) {
  if (Answered(state.m_chestClaim)) RewardShowManager_ShowItemReward(reward.items());
}

void Quest_Go(int type, std::string_view jump) {
  UI_ClosePageLayerByName("UI/Event_all");
  EventPage_Close(type);
  Util_JumpCmdStr(jump);
}

// ---- On pages

QuestProgress Quest_Progress(const zgame::DataRow& row, double points, int64_t done) {
  // ConditionDisplay says how many of the table's units make one of the player's. An empty or zero
  // value counts as 1, which avoids a division by zero.
  const double display = ToNumber(row.GetChar("ConditionDisplay")), unit = display ? display : 1;
  const double most = ToNumber(row.GetChar("Score")) / unit;
  // With a Score of 7200 and a unit of 60, the goal is 120; points of 30 and done of 600 give 30 +
  // 10 = 40. Progress beyond the goal is cut to the goal.
  return {std::min(points + done / unit, most), most};
}

std::string Quest_Text(const zgame::DataRow& row, const TextValue& goal, const std::vector<TextValue>& more) {
  std::vector<TextValue> values{goal};
  values.insert(values.end(), more.begin(), more.end());
  if (const std::string& display = row.GetChar("Display"); !display.empty()) values.insert(values.begin(), display);
  return GameTextStringReplaceTab(GetGameTextChar(row.GetChar("Desc")), values);
}
std::string Event_GetTaskDesc(const zgame::DataRow& row, const TurntableQuest& quest) {
  // The points are capped here: a curpoint of 620 with a goal of 500 reads (500/500).
  // Quest_AddMissions writes curpoint without this cap.
  const QuestProgress progress = Quest_Progress(row, GetIntPartOfNumber(quest.curpoint()));
  const std::string most = ToText(progress.most);
  return Quest_Text(row, most) + "(" + ToText(progress.points) + "/" + most + ")";
}

void Quest_ShowLook(const Node& parent, const zgame::DataRow& row, std::string_view sign) {
  if (!row) return;
  UI_GetImageView(parent, "Picture").loadTexture(row.GetChar("Pic"));
  const ImageView small = UI_GetImageView(parent, "Small");
  small.setVisible(!row.GetChar("Icon_Small").empty());
  small.loadTexture(row.GetChar("Icon_Small"));
  Write(parent, "Points", std::string(sign) + Whole(row.GetInt("PointReward")));
}

void Quest_ShowState(const Node& row, const TurntableQuest& quest, const QuestWords& words) {
  const std::string& jump = GetGameData(DataFileTurntableQuest, quest.id()).GetChar("Jump");
  const bool claimable = quest.status() == QSTATUS_FINISH, claimed = quest.status() == QSTATUS_REWARD;
  // Exactly one of the three controls is visible. A claimable quest shows Act, a claimed one
  // Claimed, and an unfinished one shows Act if it has a jump command and Open if not.
  Show(row, "Act", claimable || (!claimed && !jump.empty()));
  Show(row, "Open", !claimable && !claimed && jump.empty());
  Show(row, "Claimed", claimed);
  Say(row, "Open", words.open);
  Say(row, "Act", claimable ? words.claim : words.go);
  UI_GetButton(row, "Act").loadTextureNormal(claimable ? "ui_button_2.png" : "ui_button_3.png");
  if (claimable)
    OnTouch(row, "Act", [type = quest.eventtype(), id = quest.id(), atClaim = words.atClaim] {
      Quest_Claim(type, id);
      // Runs as soon as the claim is sent, before the server answers, so it can't rely on the
      // quest being claimed.
      if (atClaim) atClaim();
    });
  else if (words.closes) OnTouch(row, "Act", [jump, type = quest.eventtype()] { Quest_Go(type, jump); });
  else OnTouch(row, "Act", [jump] { Util_JumpCmdStr(jump); });
}

// Appends to the list without clearing it, as does Quest_AddMissions. The caller must empty it
// before filling it again, or the quests appear twice.
void Quest_AddRows(const Node& panel, int type, const QuestWords& words) {
  for (const TurntableQuest& quest : Event_Data(type).quests->quests()) {
    const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
    // Text, goal and reward all come from the table, so a quest without a row there gets no row on
    // the page.
    if (!data) continue;
    const Layout row = UI_AddRow(UI_GetListView(panel, "List"), UI_GetNode(panel, "Quest"));
    Write(row, "Text", Event_GetTaskDesc(data, quest));
    UI_ShowFirstItems(row, GetItemList(data.GetChar("AwardItem")), GetGameTextChar("LC_COMMON_Bonus"));
    Quest_ShowState(row, quest, words);
  }
}

void Quest_AddMissions(const Node& panel, int type, const QuestWords& words) {
  for (const TurntableQuest& quest : Event_Data(type).quests->quests()) {
    const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
    if (!data) continue;
    const Layout row = UI_AddRow(UI_GetListView(panel, "List"), UI_GetNode(panel, "Quest"));
    const std::string most = ToText(Quest_Progress(data, 0).most);
    Write(row, "Text", Quest_Text(data, most));
    Write(row, "Progress", GetGameTextChar("LC_EVENT_schedule") + ToText(quest.curpoint()) + "/" + most);
    Quest_ShowLook(row, data);
    Quest_ShowState(row, quest, words);
  }
}

MODULE(Events, EventQuests) {
  // Forgets pending claims, so that a response to an earlier one isn't taken for the answer to a
  // new one.
  state = {};
  HANDLE(TURNTABLE_QUEST_LIST_NTF, Event_TurntableQuestListNtf);
  HANDLE(TURNTABLE_QUEST_NTF, Event_TurntableQuestNtf);
  HANDLE(TURNTABLE_QUEST_REWARD_ACK, Event_TurntableQuestRewardAck);
  HANDLE(TURNTABLE_CHEST_REWARD_ACK, Event_TURNTABLE_CHEST_REWARD_ACK);
}
