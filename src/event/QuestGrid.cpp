/*
 * Fills an event's quest panel and handles taps on its cells. GroupsOf sorts pointers to the
 * stored quests into four groups, and QuestGrid_Show turns them into cells that carry the quest ID
 * as user data. On a refresh, QuestGrid_Cell uses that ID to find the cells of quests claimed
 * since, and PlayStamp animates them. While a stamp moves, the grid is left alone; the timer that
 * PlayStamp starts on the cell asks for the refresh that fills it again. Tap handlers keep the
 * type and ID instead of a pointer, because the stored list can change before the tap.
 */
#include "event/QuestGrid.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Task.h"
#include "UISystem/Effect.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "core/SoldierCamp.h"
#include "event/Quests.h"
#include "host/Actions.h"
#include "protobuf/draw3.pb.h"

using protocol::TurntableQuest;

namespace {
constexpr char kDetail[] = "UI/Event_GoldenAgeQuestDetail";
constexpr char kGlow[] = "UI_GoldenAge_glow.bin";

using Group = std::vector<const TurntableQuest*>;
// The pointers lead into the list given to GroupsOf, so use the groups before that list changes.
struct Groups {
  Group daily, open, later, claimed;
};

// Claimed daily quests aren't shown.
Groups GroupsOf(const protocol::TurntableQuestList& list) {
  Groups groups;
  const int64_t now = GetCurrServerTime();
  for (const TurntableQuest& quest : list.quests()) {
    const bool claimed = quest.status() == QSTATUS_REWARD, daily = quest.starttime() <= 0;
    if (claimed && daily) continue;
    // The order of the tests matters. A start time of 0 or less marks a daily quest, which would
    // count as open if the clock were tested first. With now at 1000, a start of 0 gives daily,
    // 1000 gives open and 1001 gives later.
    if (claimed) groups.claimed.push_back(&quest);
    else if (daily) groups.daily.push_back(&quest);
    else if (now < quest.starttime()) groups.later.push_back(&quest);
    else groups.open.push_back(&quest);
  }
  for (Group* group : {&groups.daily, &groups.open, &groups.later, &groups.claimed})
    std::ranges::sort(*group, {}, [](const TurntableQuest* quest) {
      // Sorts completed quests before unfinished ones. No group mixes them with claimed quests.
      return std::tuple(quest->status(), quest->starttime(), quest->id());
    });
  return groups;
}

// The result points into the event's stored list, so use it before that list changes. Null means
// that the list has no quest with this ID.
const TurntableQuest* Find(int type, int id) {
  const auto& quests = Event_Data(type).quests->quests();
  const auto quest = std::ranges::find(quests, id, &TurntableQuest::id);
  return quest == quests.end() ? nullptr : &*quest;
}

// Reads the status at the time of the tap, since it can differ from the one the cell was drawn
// with. If the quest has left the list, the tap does nothing.
void ClaimOrShowDetail(int type, int id) {
  const TurntableQuest* quest = Find(type, id);
  if (!quest) return;
  quest->status() == QSTATUS_FINISH ? Quest_Claim(type, id) : QuestDetail_Open(type, id);
}

void ShowQuest(const Node& cell, const TurntableQuest& quest, int type) {
  const zgame::DataRow row = GetGameData(DataFileTurntableQuest, quest.id());
  Quest_ShowLook(cell, row, "+");
  // Only the goal is needed, so the points are 0. The goal is in the player's unit, and so is
  // curpoint: a Score of 5000 with a ConditionDisplay of 1000 gives 5, and a curpoint of 2 is
  // shown as 2/5.
  const double most = Quest_Progress(row, 0).most;
  if (row) Write(cell, "Progress", Short(quest.curpoint()) + "/" + Short(most));
  UI_GetLoadingBar(cell, "Bar").setPercent(Percent(quest.curpoint(), most));
  const bool claimed = quest.status() == QSTATUS_REWARD;
  Show(cell, "Mask", claimed);
  Show(cell, "Stamp", claimed);
  if (quest.status() == QSTATUS_FINISH) UI_LastingEffect(UI_GetNode(cell, "Glow"), kGlow);
  // QuestGrid_Cell compares this ID. ShowNotYet sets none, so a quest that hasn't started can't be
  // found by its cell.
  cell.setIntUserData(quest.id());
  OnTouch(cell, "Detail", [type, id = quest.id()] { ClaimOrShowDetail(type, id); });
}

// The handler keeps the start time and works out the time left when tapped, so the tip is current
// even if the grid was filled long ago.
void ShowNotYet(const Node& cell, const TurntableQuest& quest) {
  OnTouch(cell, "Detail", [begins = quest.starttime()] {
    TipsManager_ShowTips(GetGameTextChar("LC_EVENT_Golden_age_5") + GetTimeLeftString(begins));
  });
}

void PlayStamp(const Node& cell, int type) {
  constexpr double kSeen = 0.5;
  const Node stamp = UI_GetNode(cell, "Stamp");
  // A visible stamp means that the cell was drawn as claimed or is being stamped already. Without
  // this return, every refresh would restart the animation.
  if (stamp.isVisible()) return;
  Show(cell, "Mask");
  Show(cell, "Glow", false);
  stamp.setVisible(true);
  stamp.setScale(5);
  stamp.runAction(zgame::Sequence({zgame::ScaleTo(0.1, 1), zgame::Shake(0.2, 7, 0.5), zgame::DelayTime(kSeen)}));
  // The stamp takes 0.1 + 0.2 + 0.5 = 0.8 seconds, and this refresh comes after 2 * 0.5 = 1
  // second. It must come later, and run on the cell instead of the stamp: StampClaimedQuests would
  // otherwise still find an action on the stamp, and the grid wouldn't be filled.
  cell.runAction(zgame::Sequence({zgame::DelayTime(2 * kSeen), zgame::CallFunc([type] { EventPage_Refresh(type); })}));
}

// Stamps the quests that were claimed since the last refresh. Returns whether a stamp is still moving; the grid must not be
// filled again then. The server can send the new state before or after the response to the claim.
bool StampClaimedQuests(const EventPage& page, const Node& panel) {
  bool stamps = false;
  for (const TurntableQuest& quest : page.data().quests->quests()) {
    const Node cell = quest.status() == QSTATUS_REWARD ? QuestGrid_Cell(panel, quest.id()) : Node();
    if (!cell) continue;
    PlayStamp(cell, page.type);
    // Asks the stamp itself, so that one started by an earlier refresh counts, too. A cell that
    // was drawn as claimed has no action and doesn't hold up the grid.
    stamps |= UI_GetNode(cell, "Stamp").hasAction();
  }
  return stamps;
}

// Returns the tier and name of the best soldiers that the player can train, up to the fourth-highest tier.
std::string TierName(int attackType) {
  const std::vector<int> types = SoldierCamp_Train_GetArmyTypeListByAtkType(attackType);
  // Expects the types in ascending order of tier. With 10 types, the search starts at index 6 and
  // goes down to the first unlocked one. With 3 it would start at -1, so the loop doesn't run; the
  // cast to int keeps the subtraction from wrapping around.
  for (int i = static_cast<int>(types.size()) - 4; i >= 0; --i) {
    if (!SoldierCamp_Train_IsSoldierUnlock(types[i])) continue;
    const zgame::DataRow soldier = GetGameData(DataFileWarriorData, types[i]);
    if (!soldier) return "";
    return "T" + soldier.GetChar("INT_Level") + GetGameTextChar(CommUIFunc_GetCommonSoldierNameByAtkType(attackType));
  }
  return "";
}

// Two quest types have a placeholder beyond the goal: one takes the number in Param3, the other
// the soldier name for the attack type in Param1. If no such soldier is found, no value is added.
std::string Describe(const zgame::DataRow& row) {
  enum { kHasNumber = 96, kHasTier = 98 };
  std::vector<TextValue> more;
  if (row.GetInt("Type") == kHasNumber) more.push_back(row.GetInt("Param3"));
  if (row.GetInt("Type") == kHasTier)
    if (const std::string tier = TierName(row.GetInt("Param1")); !tier.empty()) more.push_back(tier);
  return Quest_Text(row, ToText(Quest_Progress(row, 0).most), more);
}
}  // namespace

Node QuestGrid_Cell(const Node& panel, int quest) {
  for (const Node& row : UI_GetListView(panel, "List").getItems())
    for (const Node& cell : row.getChildren())
      if (cell.getIntUserData() == quest) return cell;
  return {};
}

void QuestGrid_Show(const EventPage& page, const Node& panel) {
  // A page that has just opened has no earlier cells to stamp. Otherwise, returning here keeps the
  // old rows, because clearing the list would remove the cells whose stamps are moving.
  if (page.cause != kPageOpened && StampClaimedQuests(page, panel)) return;
  const int type = page.type;
  const protocol::TurntableQuestList& quests = *page.data().quests;
  const Groups groups = GroupsOf(quests);
  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  const auto addRow = [&](Control row) { return UI_AddRow(list, UI_GetNode(panel, row)); };
  const auto addQuests = [&](const Group& group) {
    for (size_t i = 0; i < group.size(); ++i) ShowQuest(UI_AddCell(list, UI_GetNode(panel, "Quests"), i), *group[i], type);
  };

  // New daily quests must come from the server, so this callback asks for the list. The one for
  // later quests just refreshes the page, as their start times are already known.
  UI_ShowPeriod(addRow("Daily"), 0, quests.resettime(), "LC_EVENT_Bacchus_Festival_XXS", [type] { AskQuests.send(type); });
  addQuests(groups.daily);
  if (groups.daily.empty()) Say(addRow("None"), "Text", "LC_EVENT_Golden_age_10");
  if (!groups.open.empty()) Say(addRow("Group"), "Title", "LC_EVENT_Golden_age_4");
  addQuests(groups.open);
  if (!groups.later.empty()) {
    const Layout head = addRow("Group");
    UI_SetGray(UI_GetNode(head, "Back"), true);
    UI_GetText(head, "Title").setTextColor({255, 255, 255});
    // The group is sorted by status before start time, so its first quest needn't be the next to
    // start. With starts at 500 and 300, the heading counts down to 300; GroupsOf then moves that
    // quest to the open ones.
    const auto next = std::ranges::min(groups.later, {}, &TurntableQuest::starttime);
    UI_ShowPeriod(head, 0, next->starttime(), "LC_EVENT_Golden_age_7", [type] { EventPage_Refresh(type); });
    for (size_t i = 0; i < groups.later.size(); ++i)
      ShowNotYet(UI_AddCell(list, UI_GetNode(panel, "NotYet"), i), *groups.later[i]);
  }
  if (!groups.claimed.empty()) Say(addRow("Group"), "Title", "LC_EVENT_Golden_age_6");
  addQuests(groups.claimed);
}

void QuestDetail_Open(int type, int id) {
  const TurntableQuest* quest = Find(type, id);
  const zgame::DataRow row = GetGameData(DataFileTurntableQuest, id);
  // Besides missing data, this stops a second tap from opening the page twice.
  if (!quest || !row || UI_HasPageLayer(kDetail)) return;
  const Page page = UI_OpenPage(kDetail);
  Write(page, "Title", Describe(row));
  Quest_ShowLook(page, row, "+");
  const double most = Quest_Progress(row, 0).most;
  Write(page, "Progress", ToText(quest->curpoint()) + "/" + ToText(most));
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(quest->curpoint(), most));
  if (const std::string& icon = Event_Row(row.GetInt("EventType")).GetChar("event_icon_display"); !icon.empty())
    UI_GetImageView(page, "PointIcon").loadTexture(icon);
  const std::string& jump = row.GetChar("Jump");
  Say(page, "Go", "LC_COMMON_Position");
  Show(page, "Go", !jump.empty());
  OnTouch(page, "Go", [type, jump] {
    UI_ClosePageLayerByName(kDetail);
    Quest_Go(type, jump);
  });
}
