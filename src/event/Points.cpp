/*
 * Paints the page of an event in which the player collects points. Event_PaintPoints takes the
 * event's detail message, sets the buttons and the fixed controls, then empties the list and lets
 * the Points_Add functions append their rows, so the order of the calls is the order on the
 * screen. Each refresh rebuilds the rows from the message; whether the ways to score are unfolded
 * is remembered in the user data of the list, not in a row.
 */
#include "event/Points.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "UISystem/ItemRow.h"
#include "core/Host.h"
#include "core/Numbered.h"
#include "event/EventPage.h"
#include "event/Links.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"

using protocol::EventInfo;
using protocol::EventRewardParamInfo;

namespace {
constexpr Color kReduced{0x17, 0x87, 0x2F};
constexpr int kOnce = 10000;  // the server sends a factor of 1 as 10000

Layout AddRow(const Node& page, Control row) { return UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, row)); }
void AddSection(const Node& page, std::string_view titleKey) { Say(AddRow(page, "Section"), "Text", titleKey); }

struct Surprise {
  std::string_view icon, text;
};
// Looked up by the type of a surprise, which starts at 1. The order of the entries therefore has
// to follow the enum.
constexpr Numbered<Surprise, 4> kSurprises{{
    {"icon_poinsdown.png", "LC_EVENT_King_Activities_8"},
    {"icon_speedmore.png", "LC_EVENT_King_Activities_11"},
    {"icon_diamond.png", "LC_EVENT_King_Activities_9"},
    {"icon_goldbox.png", "LC_EVENT_King_Activities_10"},
}};
static_assert(SURPRIZE_REDUCE_POINT == 1 && SURPRIZE_ITEM_MULTIP == 2 && SURPRIZE_DIAMOND_MULTIP == 3);
}  // namespace

// ---- Bonuses and the contents of chests

std::string_view Event_SurpriseIcon(int kind) { return kSurprises[kind].icon; }

// Type 0 means that there is no surprise, and the badge is hidden. The division drops fractions: a
// param of 20000 gives 2 and loads ui_sign_Crit_2.png, while 15000 gives 1 and shows no
// multiplier.
void Event_ShowSurprise(const Node& badge, const protocol::EventSurprize& surprise) {
  badge.setVisible(surprise.type() != 0);
  ImageView(badge).loadTexture(Event_SurpriseIcon(surprise.type()));
  const int times = surprise.param() / kOnce;
  const ImageView crit = UI_GetImageView(badge, "Times");
  crit.setVisible(times >= 2);
  crit.loadTexture("ui_sign_Crit_" + std::to_string(times) + ".png");
}

// Lists the extra items before the regular ones. The vectors items and marks are filled together,
// so the same index in both belongs to the same item. A mark passed in `extra` takes precedence
// over the multiplier icon.
ChestContents Event_ChestContents(const EventRewardParamInfo& chest, std::string_view extra) {
  ChestContents contents;
  const auto add = [&](const protocol::ProItemInfo& item, std::string_view mark) {
    const auto more = std::ranges::find(chest.muitems(), item.id(), &protocol::MultipItem::itemid);
    const int64_t times = more == chest.muitems().end() ? kOnce : more->multip();
    // Multiplying before dividing keeps fractional factors: 4 items at 15000 become 6, whereas
    // 15000 / 10000 alone would be cut to 1. An item without an entry in muitems keeps its amount.
    contents.items.push_back({item.id(), item.amount() * times / kOnce});
    contents.marks.push_back(mark.empty() && times > kOnce ? Event_SurpriseIcon(SURPRIZE_ITEM_MULTIP) : mark);
  };
  for (const protocol::ProItemInfo& item : chest.extraitems()) add(item, extra);
  for (const protocol::ProItemInfo& item : chest.items()) add(item, "");
  return contents;
}

// ---- Sections

void Points_AddBonuses(const Node& page, const EventInfo& event, bool titled) {
  const protocol::EventSurprize& surprise = event.surprize();
  // Without `titled`, a single bonus gets no section title; a surprise or a second bonus brings it
  // back.
  if (surprise.type() || event.bonusid_size() > (titled ? 0 : 1)) AddSection(page, "LC_EVENT_EVENT_title_tips_1");
  if (surprise.type()) {
    const Layout row = AddRow(page, "Bonus");
    Say(row, "Text", kSurprises[surprise.type()].text);
    Show(row, "Icon", false);
    Event_ShowSurprise(UI_GetNode(row, "Surprise"), surprise);
  }
  for (int id : event.bonusid()) {
    const zgame::DataRow bonus = GetGameData(DataFileEventBonus, id);
    if (!bonus) continue;
    const Layout row = AddRow(page, "Bonus");
    // The table stores the parameters in hundredths: 1550 is shown as 15.5.
    Say(row, "Text", "LC_EVENT_special_rule_" + bonus.GetChar("RuleID"),
        {bonus.GetInt("Param1") / 100.0, bonus.GetInt("Param2") / 100.0});
    UI_GetImageView(row, "Icon").loadTexture(bonus.GetChar("Icon"));
    Show(row, "Surprise", false);
  }
}

namespace {
// For these actions in the dragon war, the page shows ten times the points that the server sends.
int64_t PointsFor(const EventInfo& event, const protocol::EventParamInfo& way) {
  // Both ends of the range count, so actions 301, 302, 303 and 304 are multiplied.
  const bool tenfold = event.type() == SOLO_EVENT_DRAGON && way.effectid() >= 301 && way.effectid() <= 304;
  // The value is widened before the multiplication, because 300,000,000 times 10 no longer fits in
  // a signed 32-bit int.
  return int64_t{way.effectparam()} * (tenfold ? 10 : 1);
}

void AddWay(const Node& page, const EventInfo& event, const protocol::EventParamInfo& way, WayLook look) {
  const Layout row = AddRow(page, "Way");
  std::string name = GetGameTextChar("LC_EVENT_EVENT_func_" + std::to_string(way.effectid()));
  // Only some actions have a limit. Without an entry, the name gets no suffix and UsedUp stays
  // hidden; with 0 left, the row shows both.
  const auto limit = std::ranges::find(event.limit(), way.effectid(), &protocol::EventParamLimit::effectid);
  if (limit != event.limit().end())
    name += GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_Remaining_Times_1"), {limit->leftcnt()});
  Write(row, "Text", name);
  Write(row, "Value", std::to_string(PointsFor(event, way)));
  Show(row, "UsedUp", limit != event.limit().end() && limit->leftcnt() == 0);
  // A caller's `look` replaces the standard icons and gets the row after its texts are set.
  if (look) return look(row, way, event.type());
  if (const zgame::DataRow effect = GetGameData(DataFileEventEffect, way.effectid())) {
    UI_GetImageView(row, "Icon").loadTexture(effect.GetChar("Icon"));
    UI_GetImageView(row, "IconSmall").loadTexture(effect.GetChar("IconSmall"));
  }
}
}  // namespace

// Shows the first five ways to score, until the player taps More.
void Points_AddWays(const Node& page, const EventInfo& event, std::string_view title, WayLook look) {
  constexpr int kFolded = 5;
  const ListView list = UI_GetListView(page, "List");
  // Five ways are shown in full. With six, the first five appear, followed by the row More.
  const bool isFolded = !list.getIntUserData() && event.params_size() > kFolded;
  if (event.params_size()) AddSection(page, title);
  for (int i = 0; i < (isFolded ? kFolded : event.params_size()); ++i) AddWay(page, event, event.params(i), look);
  if (!isFolded) return;
  const Layout more = AddRow(page, "More");
  Say(more, "Open", "LC_COMMON_Ui_More");
  OnTouch(more, "Open", [list, type = event.type()] {
    // Must be set before the refresh, which reads it to decide whether to fold. It belongs to the
    // list, because the rows are rebuilt each time.
    list.setIntUserData(1);
    EventPage_Refresh(type);
  });
}

namespace {
// Kingdom wars mark extra items with a ribbon, other events with the icon of their bonus.
std::string_view MarkOfExtras(const EventInfo& event) {
  const bool war = event.type() == SOLO_EVENT_ZVZ_INVASION || event.type() == SOLO_EVENT_ZVZ_DEFENCE;
  return war ? "ui_icon_ActivityRibbon.png" : Event_SurpriseIcon(event.surprize().type());
}

void AddChest(const Node& page, const EventInfo& event, const EventRewardParamInfo& chest, int64_t points) {
  // Exactly the required score is enough: 500 of 500 points counts as reached.
  const bool reached = points >= chest.score();
  const Layout row = AddRow(page, "Chest");
  Say(row, "Text", reached ? "LC_QUEST_ChapterName_Complete" : "LC_EVENT_Week_Activities_3");
  Show(row, "Reached", reached);
  Show(row, "Progress", !reached);
  Write(row, "Progress", Short(points) + "/" + Short(chest.score()));
  // The color tells the player that a surprise has lowered the required points.
  if (event.surprize().type() == SURPRIZE_REDUCE_POINT) UI_GetText(row, "Progress").setTextColor(kReduced);
  const ChestContents contents = Event_ChestContents(chest, MarkOfExtras(event));
  for (size_t i = 0; i < contents.items.size(); ++i) {
    const Node cell = UI_AddCell(UI_GetListView(page, "List"), UI_GetNode(page, "Items"), i);
    UI_ShowItem(cell, contents.items[i], {.icon = "Icon"});
    UI_ShowItemInfoOnTouch(UI_GetNode(cell, "Icon"), contents.items[i].id);
    Show(cell, "Mark", !contents.marks[i].empty());
    UI_GetImageView(cell, "Mark").loadTexture(contents.marks[i]);
  }
}
}  // namespace

// Sorts the chests by score, with those that the player already has (stat) last.
void Points_AddChests(const Node& page, const protocol::ProEventDetailInfo& detail) {
  // The pointers refer to the chests inside `detail` and are used only during this call, so
  // sorting doesn't copy or reorder the message.
  std::vector<const EventRewardParamInfo*> chests;
  for (const EventRewardParamInfo& chest : detail.info().rewards()) chests.push_back(&chest);
  // The key is a pair, and false sorts before true. Chests for 300 (claimed), 500 and 100 points
  // come out as 100, 500, 300. Chests with equal keys keep the order of the message.
  std::ranges::stable_sort(chests, {},
                           [](const EventRewardParamInfo* chest) { return std::pair(chest->stat() > 0, chest->score()); });
  if (!chests.empty()) AddSection(page, "LC_COMMON_Bonus");
  for (const EventRewardParamInfo* chest : chests) AddChest(page, detail.info(), *chest, detail.points());
}

// Shows the player's points and how many are missing for the next chest. With more points than the last chest requires, it
// shows the rank instead, if the event rewards ranks. With exactly that many points, it shows neither. With `showZero`, it
// then shows that 0 points are missing.
void Points_AddStanding(const Node& page, const protocol::ProEventDetailInfo& detail, bool showZero) {
  const EventInfo& event = detail.info();
  int64_t top = 0, missing = 0;
  for (const EventRewardParamInfo& chest : event.rewards()) {
    top = std::max(top, chest.score());
    const int64_t left = chest.score() - detail.points();
    // Keeps the smallest positive gap, whatever the order of the chests. With chests at 100, 300
    // and 500 and 250 points, the gaps are -150, 50 and 250, so `missing` becomes 50 and `top`
    // 500. Here 0 means that no gap has been found yet.
    if (left > 0 && (!missing || left < missing)) missing = left;
  }
  const Layout row = AddRow(page, "Standing");
  Write(row, "Points", GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + Short(detail.points()));
  // Without chests `top` stays 0, so an event that rewards ranks shows the rank from the first
  // point on.
  const bool ranked = event.rankrewards_size() && detail.points() > top;
  // The check of rewards_size matters at 0 points: without chests, `top` is 0 too, and the row
  // would claim that a next chest exists.
  const bool next = detail.points() < top || (showZero && event.rewards_size() && detail.points() == top);
  Show(row, "Line", ranked || next);
  Show(row, "Value", ranked || next);
  Say(row, "Line",
      next                                ? "LC_EVENT_Activity_stage_credit"
      : event.bigtype() == ALLIANCE_EVENT ? "LC_EVENT_EVENT_GuildRank"
                                          : "LC_EVENT_ENENT_my_rank");
  Write(row, "Value", next ? Short(missing) : std::to_string(detail.rank()));
}

// ---- The page

namespace {
// A server number of 0 or less makes the tap do nothing. If the player already views that server,
// changing to the map is enough; otherwise the server is switched and the page closed.
void GoToFootball(const EventPage& page, int server) {
  if (server <= 0) return;
  if (GetAccountData().GetCurrentViewServerID() == server) return MainMenuBar_SwitchToWMState();
  Call_SwitchServerByID(server, enGameState_WildMap);
  UI_ClosePageLayerByName(page.getName());
}

void AddFootball(const EventPage& page, const protocol::SoccerEventInfo& football) {
  const Layout row = AddRow(page, "Football");
  const bool rests = football.soccercnt() <= 0;
  Say(row, "LeftTitle", rests ? "LC_EVENT_FootBallRefreshTime" : "LC_EVENT_RemainderFootBall");
  Write(row, "Left", rests ? "" : Whole(football.soccercnt()));
  // With no footballs left, the same control that would show their number counts down to the next
  // refresh.
  if (rests) UI_GetTextBMFont(row, "Left").startTimer(GetSecondsLeft(football.nextfreshtime()));
  Say(row, "Go", "LC_EVENT_FreeGoTo");
  OnTouch(row, "Go", [page, server = football.topbattleserverid()] { GoToFootball(page, server); });
}

// An event without rewards for ranks doesn't need the buttons Ranks and Rewards. They can show its two links.
void ShowButtons(const EventPage& page, const EventInfo& event) {
  const bool ranked = event.rankrewards_size() > 0;
  Say(page, "Ranks", "LC_EVENT_EVENT_view_ranking");
  Say(page, "Rewards", "LC_EVENT_EVENT_reward");
  Show(page, "Ranks", ranked);
  Show(page, "Rewards", ranked);
  Show(page, "Go", false);
  OnTouch(page, "Ranks", [type = event.type(), id = event.id()] { Event_RankOpen(type, id); });
  OnTouch(page, "Rewards",
          [detail = page.data().detail] { Event_AwardOpen(detail->info().rankrewards(), detail->info().pointlimit()); });
  const std::vector<std::string> links = Event_Links(page.row());
  if (links.size() == 1) Event_ShowLink(UI_GetButton(page, "Go"), links[0]);
  if (links.size() == 2 && !ranked) {
    Event_ShowLink(UI_GetButton(page, "Ranks"), links[0]);
    Event_ShowLink(UI_GetButton(page, "Rewards"), links[1]);
  }
  const bool afterWar = event.type() == SOLO_EVENT_AFTER_WAR;
  Show(page, "Scores", afterWar);
  // Has to follow the links, since a single link may just have made Go visible.
  if (afterWar) Show(page, "Go", false);
  Say(page, "Scores", "LC_EVENT_War_Recovery_1");
  OnTouch(page, "Scores", [type = event.type(), id = event.id()] { Ranks_AskKingdoms(type, id); });
}
}  // namespace

// The listed types are the exceptions; for other types the result is true. Event_PaintPoints then
// shows the progress track in place of the text Short.
bool Points_HasTrack(int type) {
  return !TableFind(std::array{SOLO_EVENT_WEEK_1, SOLO_EVENT_QUEST, SOLO_EVENT_WEEK_4, SOLO_EVENT_BOUNTY_PERSON,
                               SOLO_EVENT_BOUNTY, ALLIANCE_EVENT_PERSIA},
                    type);
}

// Dereferences the detail message, so it must have arrived before the first paint. The default
// `asks` of EventKind request it before the page opens.
void Event_PaintPoints(const EventPage& page) {
  const protocol::ProEventDetailInfo& detail = *page.data().detail;
  const EventInfo& event = detail.info();
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  ShowButtons(page, event);
  Event_ShowSurprise(UI_GetNode(page, "Surprise"), event.surprize());
  const bool hasTrack = Points_HasTrack(page.type);
  Show(page, "Track", hasTrack);
  Show(page, "Short", !hasTrack);
  if (hasTrack)
    Event_SetScoceProg(UI_GetNode(page, "Track"), event.rewards(), detail.points(), true,
                       event.surprize().type() == SURPRIZE_REDUCE_POINT);

  // The functions below only append, so without this each refresh would add all rows a second
  // time.
  UI_GetListView(page, "List").removeAllItems();
  if (page.type == SOLO_EVENT_PVP_SOCCER || page.type == ALLIANCE_EVENT_PVP_SOCCER) AddFootball(page, event.soccer());
  Points_AddStanding(page, detail);
  Points_AddBonuses(page, event);
  Points_AddWays(
      page, event,
      page.type == ALLIANCE_EVENT_RALLY_CAVE ? "LC_EVENT_Rally_Cave_immigration2" : "LC_EVENT_EVENT_title_how_to_score");
  Points_AddChests(page, detail);
}

// Opens nothing until a detail message is held. The default EventKind supplies the layout and the
// paint function, so this page follows any change of those defaults.
void Event_EventChampionDetailOpen() {
  if (!g_eventEventDetail) return;
  const EventKind points;
  EventPage_Open(points.page, g_eventEventDetail->info().type(), points.paint);
}
void Event_EventChampion_Refresh() { EventPage_Refresh(g_eventEventDetail->info().type()); }
