/*
 * Runs the prize wheels of several event types, together with their quests and point chests. A
 * draw is asked for from the wheel tab, its answer is stored per event type, the light then runs
 * to the prize, and the reward is shown when it stops. While the light runs, the wheel tab holds
 * back points, prizes and chests, and the refresh after the reward brings them up to date. The
 * position of the light, the first prize and the last chest are shared by all types, so opening a
 * page sets them anew.
 */
#include "event/shops/Turntable.h"

#include <algorithm>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Task.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "event/ChestBar.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/Quests.h"
#include "event/Rewards.h"
#include "event/Wheel.h"
#include "protobuf/draw3.pb.h"

using protocol::TurntableList;
using protocol::TurntableQuest;

namespace {
constexpr char kPage[] = "UI/Event_Turntable", kTitanPage[] = "UI/Event_TitanTurntable";
// kQuestTab is the position of the quests in the list that Paint gives to EventTabs_Show, counted
// from 1.
constexpr int kTitans = SOLO_EVENT_TITAN_TURN, kPrizes = 12, kQuestTab = 2;

struct Kind {
  int type;
  int packs = 0;  // the event that sells tickets; 0: only quests bring them
  std::string_view background{};
  std::string_view draw = "LC_EVENT_EVENT_Treasures_2";
};
// A new type on the common page needs an entry here, which also registers it in the module below.
constexpr Kind kKinds[] = {
    {SPECIAL_EVENT_TURN_TABLE, SOLO_EVENT_MID_AUTUMN_PKG, "ui_bg_turntable.png"},
    {SOLO_EVENT_START_TURN_TABLE, SOLO_EVENT_START_TURN_TABLE_PKG, "ui_bg_turntable_3.png"},
    {SOLO_EVENT_RUNE_PKG, SOLO_EVENT_RUNE_TURN_TABLE_PKG, "ui_bg_turntable_2.png"},
    {.type = kTitans, .draw = "LC_EVENT_Halloween_6"},
};
// The type must be listed in kKinds, because the result of the search is dereferenced directly.
const Kind& KindOf(int type) { return *std::ranges::find(kKinds, type, &Kind::type); }
std::string_view PageOf(int type) { return type == kTitans ? kTitanPage : kPage; }

struct State {
  // Reading a type that has no draw yet creates an empty entry, which Spin recognizes and ignores.
  std::map<int, Held<protocol::TurntableAck>> m_won;  // the last draw of each event type
  int m_type = SPECIAL_EVENT_TURN_TABLE;              // the event whose wheel was opened last on the common page
  // Stays within 1 to kPrizes; the length of the way in Spin depends on that.
  int m_place = 1;                                    // the position of the light, from 1
  // The item ID of the first prize when the page was opened or before the last draw. Another first prize is marked as new.
  int m_firstPrize = 0;
  // 0 means that no chests have been seen since the page was opened, so the next ones don't count
  // as new.
  int64_t m_topChest = 0;  // the points of the wheel's last chest
} state;

// Gives 0 for an empty wheel, which ShowPrizes treats as nothing to compare with.
int FirstPrize(const TurntableList& wheel) { return wheel.nodes_size() ? wheel.nodes(0).item().id() : 0; }

// ---- Draws

void Draw(int type, bool ten) {
  // Must be read before the request, because the answer may bring a wheel with another first
  // prize, and ShowPrizes compares the two.
  state.m_firstPrize = FirstPrize(*Event_Data(type).wheel);
  type == kTitans ? AskSingleDraw(type) : AskDraw(type, ten);
}

// Leads to the packs if the event sells tickets. Otherwise it asks the player first and then
// switches to the tab of quests.
void GetMore(const Page& page, int type) {
  if (const int packs = KindOf(type).packs) return Wheel_GetMore(page, packs);
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Taitan_event_14"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Position",
                 [=] { EventTabs_Choose(page, type, kQuestTab); });
}

void ShowPrize(const protocol::TurntableAck& won) {
  // The titans' wheel gives one prize per draw, which is in get(). On the other wheels that field
  // is the fallback for an empty list of items.
  const bool isOne = won.eventtype() == kTitans || won.awarditems().empty();
  RewardShowManager_ShowItemReward(isOne ? ItemList{{won.get().id(), won.get().amount()}} : won.awarditems());
  // PaintWheel left out the points, prizes and chests during the spin; this refresh paints them.
  EventPage_Refresh(won.eventtype());
}

// Moves the light to the prize, after some extra turns.
void Spin(int type) {
  const Held<protocol::TurntableAck> won = state.m_won[type];
  if (!won) return;
  const int turns = type == kTitans ? 6 : 3, prize = std::clamp(won->index(), 1, kPrizes);
  // The way has one entry per step. From place 10 to prize 3 on a common wheel it has 3 * 12 + 3 -
  // 10 = 29 steps, and 29 steps from 10 end at 3. Even the shortest way, from 12 to 1, has 25, so
  // the length can't become negative.
  std::vector<int> way(turns * kPrizes + prize - state.m_place);
  // Goes round from 12 to 1. After the loop m_place already holds the prize's position, although
  // the light has yet to move there, so the next way starts at the right place.
  for (int& place : way) place = state.m_place = state.m_place % kPrizes + 1;
  // The callback holds its own handle to the draw, because m_won may receive another one before
  // the light stops.
  Wheel_Spin(UI_GetPageLayerByName(PageOf(type)), way, 0.11, [won] { ShowPrize(*won); });
}
// The draw must be stored first, because Spin reads it from m_won.
void TakePrize(const protocol::TurntableAck& won) {
  state.m_won[won.eventtype()] = Held(won);
  Spin(won.eventtype());
}

// ---- The page

void ShowChests(const Node& page, const PrizeChests& list, int64_t points) {
  constexpr size_t kMost = 3;
  std::vector<PointChest> chests = PointChests_Of(list);
  chests.resize(std::min(chests.size(), kMost));
  const bool all = chests.size() == kMost;
  Show(page, "Chests2", !all);
  Show(page, "Chests3", all);
  ChestBar_Show(UI_GetNode(page, all ? "Chests3" : "Chests2"), chests, points);
}

// Plays an effect if the chests are new, because the player has reached all old ones.
void MarkNewChests(const Node& page, const TurntableList& wheel) {
  // Takes the last chest as the highest. If it was at 300 points and the server now sends 800, the
  // whole row has been replaced.
  const int64_t top = wheel.chests_size() ? wheel.chests(wheel.chests_size() - 1).point() : 0;
  const int64_t before = std::exchange(state.m_topChest, top);
  if (before && before != top) UI_PlayEffect(UI_GetNode(page, "ChestEffect"), "UI_Turntable_score_bar_replacement.bin");
}

void ShowPrizes(const Node& page, const TurntableList& wheel) {
  // Nodes beyond the twelfth are ignored. If the server sends fewer, the remaining places keep
  // what they showed.
  for (int place = 1; place <= std::min(wheel.nodes_size(), kPrizes); ++place) {
    const protocol::TurntableNode& node = wheel.nodes(place - 1);
    const Node prize = UI_GetNode(page, "Prize" + std::to_string(place));
    UI_ShowItem(prize, {node.item().id(), node.item().amount()}, {.icon = "Item"});
    UI_ShowItemInfoOnTouch(UI_GetNode(prize, "Item"), node.item().id());
    const ImageView frame = UI_GetImageView(prize, "Frame");
    // The color is the name of a texture; an empty one means that the prize has no frame.
    frame.setVisible(!node.color().empty());
    frame.loadTexture(node.color());
    Show(prize, "New", place == 1 && state.m_firstPrize && state.m_firstPrize != node.item().id());
  }
}

// One button has two uses: with enough tickets it draws, otherwise its caption changes and it
// leads to more tickets. The decision is made when the button is painted, so the page must be
// painted again after the number of tickets changes.
void ShowDraw(const EventPage& page, std::string_view button, bool ten) {
  const bool enough = ShowTickets(UI_GetNode(page, button), page.data().wheel->item(), ten ? 10 : 1);
  Say(page, button, !enough ? "LC_EVENT_Servers_Vote_More" : ten ? "LC_EVENT_drawX10" : KindOf(page.type).draw);
  OnTouch(page, button,
          [open = Page(page), type = page.type, enough, ten] { enough ? Draw(type, ten) : GetMore(open, type); });
}

void PaintWheel(const EventPage& page) {
  const TurntableList& wheel = *page.data().wheel;
  Say(page, "Tip", "LC_EVENT_roulette_use");
  Say(page, "Caption", "LC_EVENT_Halloween_4");
  Say(page, "Contents", "LC_ALLIANCE_Create_button_view");
  // Looks the chests up at the touch, so chests that arrive after painting are included.
  OnTouch(page, "Contents", [type = page.type] { Event_AwardTurnTableOpen(Event_Data(type).chests->chests()); });
  ShowTickets(UI_GetNode(page, "Tickets"), wheel.item());
  ShowDraw(page, "One", false);
  if (page.type != kTitans) ShowDraw(page, "Ten", true);
  // Painting the rest now would reveal the result before the light stops. A page that has just
  // opened has nothing to show yet, so it is painted in full.
  if (Wheel_IsDrawn() && page.cause != kPageOpened) return;
  Write(page, "Points", Short(wheel.curpoint()));
  ShowPrizes(page, wheel);
  ShowChests(page, wheel.chests(), wheel.curpoint());
  MarkNewChests(page, wheel);
}

// ---- The tab of quests

void AddQuest(const Node& page, const TurntableQuest& quest) {
  const zgame::DataRow data = GetGameData(DataFileTurntableQuest, quest.id());
  // Quests that this client has no data for are left out.
  if (!data) return;
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Quest"));
  Write(row, "Text", Event_GetTaskDesc(data, quest));
  UI_ShowFirstItems(row, GetItemList(data.GetChar("AwardItem")), "");
  Quest_ShowState(row, quest);
}

// Adds quests below a title with the time left until the quests are renewed. Hides the time if `until` is 0.
void AddQuests(const EventPage& page, std::string_view title, const std::vector<TurntableQuest>& quests, int64_t until = 0) {
  // An empty group gets no title either.
  if (quests.empty()) return;
  const Layout head = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Section"));
  Show(head, "TimeLeft", until > 0);
  UI_ShowPeriod(head, 0, until, title, [type = page.type] { AskQuests.send(type); });
  for (const TurntableQuest& quest : quests) AddQuest(page, quest);
}

// Adds the daily quests, then the challenges. Claimed quests come last in both groups.
void AddTitanQuests(const EventPage& page, std::vector<TurntableQuest> quests, int64_t until) {
  // The first key keeps the two groups apart, which the search below relies on. A claimed daily
  // quest, an open challenge and an open daily quest end up as open daily, claimed daily,
  // challenge.
  std::ranges::stable_sort(quests, {}, [](const TurntableQuest& quest) {
    return std::tuple(quest.starttime() > 0, quest.status() == QSTATUS_REWARD, quest.status(), quest.starttime());
  });
  const auto isDaily = [](const TurntableQuest& quest) { return quest.starttime() <= 0; };
  // Finds the border between the groups. Without daily quests it is the beginning, without
  // challenges the end, and AddQuests skips the empty group.
  const auto challenges = std::ranges::find_if_not(quests, isDaily);
  AddQuests(page, "LC_EVENT_Bacchus_Festival_XXS", {quests.begin(), challenges}, until);
  AddQuests(page, "LC_EVENT_Golden_age_4", {challenges, quests.end()});
}

// Adds the rules of the event. The titans' wheel shows them only with its help button.
void AddRules(const EventPage& page) {
  const Layout head = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Section"));
  Say(head, "Title", "LC_EVENT_EVENT_title_tips");
  Show(head, "TimeLeft", false);
  AddText(page, "List", "Rules", GetGameTextChar(page.row().GetChar("Desc")));
}

void PaintQuests(const EventPage& page) {
  const protocol::TurntableQuestList& quests = *page.data().quests;
  Say(page, "QuestTip", "LC_EVENT_roulette_get");
  Say(page, "QuestCaption", "LC_EVENT_Halloween_7");
  Write(page, "QuestPoints", Whole(quests.curpoint()));
  // The functions below only append rows, so a repaint without this would list the quests twice.
  UI_GetListView(page, "List").removeAllItems();
  // A copy, so that sorting for display leaves the event's data in its order.
  const std::vector<TurntableQuest> all(quests.quests().begin(), quests.quests().end());
  if (page.type == kTitans) {
    AddTitanQuests(page, all, quests.resettime());
  } else {
    AddQuests(page, "LC_EVENT_EVENT_Mobs", all, quests.resettime());
    AddRules(page);
  }
  ShowChests(page, quests.chests(), quests.curpoint());
}

void Paint(const EventPage& page) {
  // These values must be set before EventTabs_Show, because painting the wheel reads them.
  if (page.cause == kPageOpened) {
    // An index outside 1 to 12, such as 0, is moved to the nearest valid place.
    state.m_place = std::clamp(page.data().wheel->index(), 1, kPrizes);
    state.m_firstPrize = FirstPrize(*page.data().wheel);
    state.m_topChest = 0;
    UI_Find<ImageView>(page, "Background").loadTexture(KindOf(page.type).background);
    Wheel_Rest(page, state.m_place);
    UI_LastingEffect(UI_GetNode(page, "Lights"), "UI_turntable_light.bin");
    // The player may have completed a quest on another page.
    if (page.type == kTitans) UI_SetOnTopListener(page, [] { AskQuests.send(kTitans); });
  }
  EventTabs_Show(page, {{"LC_EVENT_Halloween_2", "Wheel", PaintWheel}, {"LC_EVENT_Halloween_3", "Quests", PaintQuests}});
  Show(page, "QuestsRed", Quest_CanClaim(page.type));
}

// Does nothing until the wheel has arrived, because Paint dereferences it.
void Open(int type) {
  if (!Event_Data(type).wheel) return;
  // Only the common page is recorded, because Event_TurntableStart and Event_TurntableRefresh take
  // no type and act on m_type.
  if (type != kTitans) state.m_type = type;
  EventPage_Open(type);
}
}  // namespace

void Event_AwardTurnTableOpen(const PrizeChests& chests) {
  std::vector<RewardRow> rows;
  for (const protocol::ProChest& chest : chests)
    rows.push_back({"", std::to_string(chest.point()) + GetGameTextChar("LC_EVENT_get_more_point_2"), chest.items()});
  // Without chests no list is opened.
  if (!rows.empty()) RewardList_Open("LC_EVENT_EVENT_Monster_siege_9", rows);
}

void Event_TurntableOpen(int eventType) { Open(eventType); }
void Event_TurntableRefresh() { EventPage_Refresh(state.m_type); }
void Event_TurntableStart() { Spin(state.m_type); }
void Event_TurntableRefreshPar(int effect) { Wheel_ShowLight(UI_GetPageLayerByName(kPage), effect); }

void Event_TitanTurntable_Open() { Open(kTitans); }
void Event_TitanTurntableStart() { Spin(kTitans); }
void Event_TitanTurntableParEnd() { Wheel_ShowLight(UI_GetPageLayerByName(kTitanPage), kLightRests); }
void Event_TitanTurntable_SetTurntableResultMsg(Held<protocol::TurntableAck> won) { state.m_won[kTitans] = won; }
// The handle is empty if the titans' wheel has had no draw since the state was reset.
Held<protocol::TurntableAck> Event_TitanTurntable_GetTurntableResulttMsg() { return state.m_won[kTitans]; }
// Changes the stored data without repainting the page.
void Event_TitanTurntable_SetTurntableChestsMsg(const PrizeChests& chests) {
  *Event_EditData(kTitans).chests.edit().mutable_chests() = chests;
}
// Sorts the stored quests themselves. AddTitanQuests sorts its own copy afterwards with a stable
// sort, so this order remains visible just among quests that are equal there.
void Event_TitanTurntable_Compare() {
  auto& quests = *Event_EditData(kTitans).quests.edit().mutable_quests();
  std::sort(quests.begin(), quests.end(), Event_TurntableQuestListCompare);
}

MODULE(Events, Turntable) {
  state = {};
  for (const Kind& kind : kKinds)
    Event_Is({kind.type}, {.asks = {Later(AskChests), AskWheel, Later(AskQuests)},
                           .page = PageOf(kind.type),
                           .paint = Paint,
                           .open = Open,
                           .drawn = TakePrize,
                           .hasReward = Quest_CanClaim});
}
