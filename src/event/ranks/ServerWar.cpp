/*
 * Shows a war between kingdoms, with pages for the war, the kingdoms by score, the players of one
 * kingdom, a kingdom's buffs, and the enemies for revenge. `Paint` records the type of the opened
 * event in `state.m_type`, from which War, the score requests and the pages below it start. While
 * the war runs, a repeated action requests the scores, and the response replaces the kingdoms in
 * the event's detail. Player lists are requested by kingdom and kept in `state.m_lords`, with a
 * queue that matches responses to kingdoms.
 */
#include "event/ranks/ServerWar.h"

#include <algorithm>
#include <list>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/GameLogic.h"
#include "host/ListContents.h"
#include "protobuf/event.pb.h"

using protocol::EventZVZGsInfo;

namespace {
constexpr char kPage[] = "UI/Event_ZoneVSZoneNew", kRevenge[] = "UI/Event_ZoneVSZoneREVENGE",
               kStrength[] = "UI/Event_ZoneVSZoneBuff", kKingdoms[] = "UI/Event_ZoneVSZoneServerRank",
               kLords[] = "UI/Event_ZoneVSZonePersonalRank";
constexpr int kPoll = 20;  // the interval of the score requests in seconds, and the tag of their action

using WarKingdom = std::pair<int, int>;  // event ID and server ID
// Ties a request to the kingdom it was made for. AskLords appends it to the queue, and
// Event_KVKRankAck takes it from the front.
struct LordsRequest {
  WarKingdom place;
  Wanted wanted;
};
struct State {
  int m_type = SERVER_EVENT_ZVZ;            // type of the event whose page was opened last
  int m_server = 0;                         // the kingdom whose players are shown
  std::list<LordsRequest> m_lordsRequests;  // in the order of the requests; the responses don't contain the kingdom
  // The key includes the event, so a list from one war isn't shown for the same kingdom in
  // another.
  std::map<WarKingdom, Held<protocol::ZVZServerRankAck>> m_lords;
} state;

// Dereferences the detail of the event `m_type`, so callers must run after it was received. Don't
// keep the reference across a score response, which edits this data.
const protocol::EventInfo& War() { return Event_Data(state.m_type).detail->info(); }
int Home() { return GetAccountData().GetHomeServerID(); }
// Scores arrive as text and are compared as numbers. As text, "90" would come after "100".
int64_t ScoreOf(const EventZVZGsInfo& kingdom) { return ToInteger(kingdom.serverscorestr()); }
std::string NameOf(int server) { return "#" + std::to_string(server); }

// Returns the kingdoms of the war: the home kingdom first, then the others by server ID.
std::vector<EventZVZGsInfo> Kingdoms() {
  std::vector<EventZVZGsInfo> kingdoms(War().zvzgsinfo().begin(), War().zvzgsinfo().end());
  // `false` sorts before `true`. With the home kingdom 7, the kingdoms 9, 3 and 7 get the keys
  // (true, 9), (true, 3) and (false, 7), and the order becomes 7, 3, 9.
  std::ranges::stable_sort(kingdoms, {}, [home = Home()](const EventZVZGsInfo& kingdom) {
    return std::pair(kingdom.serverid() != home, kingdom.serverid());
  });
  return kingdoms;
}
// The highest score comes first, and among equal scores the highest server ID. The order is
// therefore the same in each call with the same data: kingdoms 3 and 9 with 50 points each become
// 9, 3.
std::vector<EventZVZGsInfo> KingdomsByScore() {
  std::vector<EventZVZGsInfo> kingdoms = Kingdoms();
  std::ranges::sort(kingdoms, std::greater(),
                    [](const EventZVZGsInfo& kingdom) { return std::pair(ScoreOf(kingdom), kingdom.serverid()); });
  return kingdoms;
}
// Returns the kingdom with the highest score. If several have it, this is the last one in the list. Returns 0 if none has
// scored.
int Winner(const std::vector<EventZVZGsInfo>& kingdoms) {
  // Starting at 1 leaves out scores of 0. An equal score passes the check below and replaces the
  // winner: 0, 50, 50 selects the third kingdom.
  int64_t best = 1;
  int winner = 0;
  for (const EventZVZGsInfo& kingdom : kingdoms) {
    if (ScoreOf(kingdom) < best) continue;
    best = ScoreOf(kingdom);
    winner = kingdom.serverid();
  }
  return winner;
}

// Returns true if the player already views this kingdom. A tip then replaces the switch, so
// callers go on only after false.
bool TipIfInView(int server) {
  if (server != GetAccountData().GetCurrentViewServerID()) return false;
  Tip("LC_EVENT_ZVZ_Activities_5", {server});
  return true;
}
void ViewKingdom(const char* page, int server) {
  UI_ClosePageLayerByName(page);
  Call_SwitchServerByID(server, GetGameLogicManager().GetCurrentStateType());
}

// ---- Scores

void AskScores(int type) {
  protocol::EventZvzServerDataReq request;
  request.set_id(Event_GetIDByType(type));
  request.set_type(type);
  Packet_Full(EVENT_ZVZ_SERVER_SCORE_REQ, request);
}
const EventAsk AskForScores{EVENT_ZVZ_SERVER_SCORE_REQ, EVENT_ZVZ_SERVER_SCORE_AKC, AskScores};

// Paint calls this at its end, so each painting starts or stops the requests to match the event's
// state. They run from `opens` up to, but not including, `ends`.
void Poll(const EventPage& page) {
  const EventTimes times = Event_Times(War());
  const bool runs = page.type == SERVER_EVENT_ZVZ && page.event() && times.opens <= GetCurrServerTime() &&
                    GetCurrServerTime() < times.ends;
  if (!runs) return page.stopActionByTag(kPoll);
  // The tag identifies the action. It keeps a second painting from adding another one, and lets
  // Event_StopKVKNtf end it.
  if (!page.hasAction(kPoll)) page.runAction(zgame::Every(kPoll, Event_RefreshLeadingServerNew).withTag(kPoll));
}

// ---- The players of a kingdom

void AskLords(int server) {
  protocol::ZVZServerRankReq request;
  request.set_serverid(server);
  request.set_eventid(War().id());
  request.set_userid(GetAccountData().GetPlayerUserID());
  // The entry joins the queue before the request is sent, because `wanted` is what
  // Event_KVKRankAck later checks. A std::list keeps this reference valid while other entries are
  // added or removed.
  LordsRequest& asked = state.m_lordsRequests.emplace_back(LordsRequest{{War().id(), server}, {}});
  Request(EVENT_KVK_SERVER_RANK_REQ, request, asked.wanted, kQuietly);
}
void ChooseKingdom(int server) {
  const EventAsk lords{EVENT_KVK_SERVER_RANK_REQ, EVENT_KVK_SERVER_RANK_ACK, [server](int) { AskLords(server); },
                       [server] {
                         // A kept list is used only for SERVER_EVENT_ZVZ_SHOW. For the type of the
                         // running war, it is requested again each time, so that the scores are
                         // current.
                         return state.m_type == SERVER_EVENT_ZVZ_SHOW && state.m_lords.contains({War().id(), server});
                       }};
  Event_Ask(state.m_type, {lords}, [server] {
    // Set only once the list is here. Until then, the page keeps showing the previous kingdom and
    // its tab.
    state.m_server = server;
    Event_KVKScoreRewardOpen();
  });
}

// The reward for the best players of a kingdom. It depends on the kingdom's place in the war, which starts at 1.
struct Prize {
  int place;
  protocol::ZVZPersonRankReward reward;
};
// Derives the place from the order by score. If that is 9, 3, 7, server 3 has index 1 and so place
// 2, and gets the reward whose `kinomrank` is 2. A kingdom that isn't found counts as place 1.
// Without a matching reward, the result is an empty message, which PaintLords recognizes by
// has_kinomrank().
Prize PrizeOf(int server) {
  const std::vector<EventZVZGsInfo> kingdoms = KingdomsByScore();
  const auto found = std::ranges::find(kingdoms, server, &EventZVZGsInfo::serverid);
  const int place = found == kingdoms.end() ? 1 : static_cast<int>(found - kingdoms.begin()) + 1;
  const auto reward = std::ranges::find(War().personrewards(), place, &protocol::ZVZPersonRankReward::kinomrank);
  return {place, reward == War().personrewards().end() ? protocol::ZVZPersonRankReward() : *reward};
}

void ShowTabs(const EventPage& page) {
  constexpr size_t kMost = 4;
  const std::vector<EventZVZGsInfo> kingdoms = Kingdoms();
  // During the war, 0 stands for no winner, so no tab gets the mark.
  const int winner = page.type == SERVER_EVENT_ZVZ_SHOW ? Winner(kingdoms) : 0;
  // The tabs are hidden for a single kingdom, where there is nothing to choose, and for more than
  // the four that the layout holds.
  Show(page, "Tabs", kingdoms.size() > 1 && kingdoms.size() <= kMost);
  for (size_t i = 0; i < kMost; ++i) {
    const Button tab = UI_GetButton(page, "Tab" + std::to_string(i + 1));
    tab.setVisible(i < kingdoms.size());
    if (i >= kingdoms.size()) continue;
    const int server = kingdoms[i].serverid();
    tab.setTitleText(NameOf(server));
    Show(tab, "Chosen", server == state.m_server);
    Show(tab, "Winner", server == winner);
    tab.addTouchEventListener([server] {
      if (server != state.m_server) ChooseKingdom(server);
    });
  }
}

void ShowPrize(const EventPage& page, const Prize& prize) {
  // Shows the first item of the reward. Without items, the picture, the name and the text are
  // hidden together.
  const ItemList items = prize.reward.items();
  for (const char* control : {"Prize", "PrizeName", "PrizeText"}) Show(page, control, !items.empty());
  Say(page, "PrizeText", "LC_EVENT_KVK_Reward_D");
  if (!items.empty()) UI_ShowItem(page, items[0], {.icon = "Prize", .name = "PrizeName"});
}

void PaintLords(const EventPage& page) {
  const auto held = state.m_lords.find({War().id(), state.m_server});
  // A kingdom whose list isn't kept is painted from an empty message, which leads to the text
  // "Empty" below.
  const protocol::ZVZServerRankAck lords = held == state.m_lords.end() ? protocol::ZVZServerRankAck() : *held->second;
  const Prize prize = PrizeOf(state.m_server);
  const bool home = state.m_server == Home();
  Say(page, "Title", "LC_EVENT_KVK_button");
  Say(page, "RankTitle", "LC_EVENT_rank");
  Say(page, "NameTitle", "LC_COMMON_Name1");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  ShowTabs(page);
  ShowPrize(page, prize);
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_server});
  list.removeAllItems();
  for (int i = 0; i < lords.rank_size(); ++i) {
    // Separates the players who get the prize from the others. With `personrank` 3, the line goes
    // before index 3, so after the third player. If the list has no more than three players, no
    // line appears.
    if (i == prize.reward.personrank() && prize.reward.has_kinomrank())
      Say(UI_AddRow(list, UI_GetNode(page, "Line")), "Text", "LC_EVENT_KVK_Points_Ranking");
    RankRow_Show(UI_AddRow(list, UI_GetNode(page, "Row")), lords.rank(i));
  }
  Say(page, "Empty", "LC_EVENT_KVK_Reward_D_6");
  Show(page, "Empty", lords.rank().empty());
  Say(page, "Hint", page.type == SERVER_EVENT_ZVZ_SHOW ? "LC_EVENT_KVK_Reward_D_3" : "LC_EVENT_KVK_Reward_D_2",
      {prize.place, prize.reward.personrank()});
  // The hint and the player's own rank concern the home kingdom, so they are hidden when another
  // one is shown.
  Show(page, "Hint", home && !lords.rank().empty() && prize.reward.has_kinomrank());
  Show(page, "Mine", home && lords.myrank().userid() > 0);
  Say(page, "Outside", "LC_EVENT_Flower_Rank_title_10");
  // A user ID of 0 or less means that the player isn't ranked, and "Outside" takes the place of
  // "Mine".
  Show(page, "Outside", home && lords.myrank().userid() <= 0);
  if (lords.myrank().userid() > 0) RankRow_ShowOwn(UI_GetNode(page, "Mine"), lords.myrank());
}

// ---- The kingdoms by their scores

void ShowKingdomPrizes(const EventPage& page) {
  constexpr size_t kPlaces = 4;
  std::vector<protocol::EventRankRewardInfo> rewards(War().rankrewards().begin(), War().rankrewards().end());
  std::ranges::stable_sort(rewards, {}, &protocol::EventRankRewardInfo::rankd);
  // Rewards without items are removed before the loop, because it reads `items(0)`. The panels
  // that are left over are hidden.
  std::erase_if(rewards, [](const auto& reward) { return reward.items().empty(); });
  for (size_t i = 0; i < kPlaces; ++i) {
    const Node panel = UI_GetNode(page, "Prize" + std::to_string(i + 1));
    panel.setVisible(i < rewards.size());
    if (i >= rewards.size()) continue;
    Write(panel, "Rank", std::to_string(i + 1) + " " + GetGameTextChar("LC_EVENT_rank"));
    UI_ShowItem(panel, {rewards[i].items(0).id(), rewards[i].items(0).amount()}, {.icon = "Icon", .name = "Name"});
  }
}

void PaintKingdoms(const EventPage& page) {
  const std::vector<EventZVZGsInfo> kingdoms = KingdomsByScore();
  // The kingdoms are sorted by score, so the first one tells whether any has scored. If none has,
  // the list stays empty and the text "Empty" appears instead.
  const bool scored = !kingdoms.empty() && ScoreOf(kingdoms.front()) > 0;
  Say(page, "Title", "LC_EVENT_KVK_button_1");
  Say(page, "Text", "LC_EVENT_KVK_Reward_D_5");
  Say(page, "RankTitle", "LC_EVENT_rank");
  Say(page, "NameTitle", "LC_CHAT_Button_nations");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  ShowKingdomPrizes(page);
  Say(page, "Empty", "LC_EVENT_KVK_Kingdom_Ranking_D");
  Show(page, "Empty", !scored);
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (size_t i = 0; scored && i < kingdoms.size(); ++i) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Write(row, "Rank", std::to_string(i + 1));
    Write(row, "Name", NameOf(kingdoms[i].serverid()));
    Write(row, "Score", kingdoms[i].serverscorestr());
    Show(row, "Own", kingdoms[i].serverid() == Home());
  }
}

// ---- The war

void OpenBuffs(int server) {
  const auto found = std::ranges::find(War().kvkbuff(), server, &protocol::KVKBuffInfo::serverid);
  // A kingdom without an entry has no buffs to show, so the tap does nothing.
  if (found != War().kvkbuff().end()) Event_KVKBuffOpen(found->buffs(), found->items(), found->servericon());
}

void AddKingdom(const EventPage& page, const EventZVZGsInfo& kingdom, bool wins) {
  constexpr Numbered<std::string_view, 3> kStrengths{
      {"ui_button_buff_11.png", "ui_button_buff_3.png", "ui_button_buff_11.png"}};
  const int server = kingdom.serverid();
  const bool fights = page.type == SERVER_EVENT_ZVZ;
  const auto strength = std::ranges::find(War().kvkbuff(), server, &protocol::KVKBuffInfo::serverid);
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Row"));
  Write(row, "Kingdom", std::to_string(server));
  Write(row, "Score", GetFormatNumberString(kingdom.serverscorestr(), false));
  Show(row, "Winner", wins);
  Say(row, "Hint", "LC_EVENT_KVK_Reward_D_1");
  Show(row, "Hint", fights && !kingdom.isself());
  Show(row, "View", server != GetAccountData().GetCurrentViewServerID());
  OnTouch(row, "View", [server] {
    // The button is hidden for the viewed kingdom only at the time of painting. The check is
    // repeated at the tap, because the view may have changed since.
    if (!TipIfInView(server)) ViewKingdom(kPage, server);
  });
  Show(row, "Strength", fights);
  // A kingdom without an entry in `kvkbuff` gets the picture for 1.
  UI_GetImageView(row, "Strength")
      .loadTexture(kStrengths.OrFirst(strength == War().kvkbuff().end() ? 1 : strength->servericon()));
  OnTouch(row, "Strength", [server] { OpenBuffs(server); });
}

void Paint(const EventPage& page) {
  // Must come first, because Kingdoms and the other helpers read the event through `m_type`.
  state.m_type = page.type;
  const std::vector<EventZVZGsInfo> kingdoms = Kingdoms();
  const int winner = Winner(kingdoms);
  Say(page, "Title", page.type == SERVER_EVENT_ZVZ ? "LC_EVENT_ZVZ_Activities_title" : "LC_EVENT_ZVZ_Activities_title1");
  Say(page, "Heading", "LC_EVENT_ZVZ_Activities_1");
  Say(page, "Hint", "LC_EVENT_KVK_Reward_D_4");
  Show(page, "Hint", page.type == SERVER_EVENT_ZVZ && !kingdoms.empty());
  UI_LastingEffect(UI_GetNode(page, "Effect"), "UI_KVK_New_BG.bin");
  UI_GetListView(page, "List").removeAllItems();
  for (const EventZVZGsInfo& kingdom : kingdoms) AddKingdom(page, kingdom, kingdom.serverid() == winner);
  Say(page, "Kingdoms", "LC_EVENT_KVK_button_1");
  // Requests the scores first, so that the ranking opens with current ones.
  OnTouch(page, "Kingdoms", [type = page.type] { Event_Ask(type, {AskForScores}, Event_KVKServerRankOpen); });
  Say(page, "Lords", "LC_EVENT_KVK_button");
  OnTouch(page, "Lords", [] {
    // Kingdoms sorts the home kingdom to the front, so the page starts with it if it takes part in
    // the war, and otherwise with the lowest server ID.
    if (const auto all = Kingdoms(); !all.empty()) ChooseKingdom(all[0].serverid());
  });
  Poll(page);
}

// ---- Revenge

void ConfirmAttack(int server) {
  // A kingdom that is already in view needs no question. For the others, the switch waits until
  // the player confirms.
  if (TipIfInView(server)) return;
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Battle_Of_Honor_Prompt_2"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
                 [server] { ViewKingdom(kRevenge, server); });
}

void PaintRevenge(const EventPage& page) {
  const auto& enemies = page.data().detail->info().zvzrevengegsinfo();
  std::vector<int> servers;
  for (const protocol::EventZVZRevengeInfo& enemy : enemies)
    if (enemy.serverid() != Home()) servers.push_back(enemy.serverid());
  std::ranges::sort(servers);
  Say(page, "Title", "LC_EVENT_Battle_Of_Honor");
  Say(page, "Heading", "LC_EVENT_ZVZ_Activities_1");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const int server : servers) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    Write(row, "Kingdom", std::to_string(server));
    Say(row, "Text", "LC_EVENT_Battle_Of_Honor_2");
    OnTouch(row, "Attack", [server] { ConfirmAttack(server); });
  }
  // The description is part of the list, so it is added after the kingdoms and scrolls with them.
  Say(UI_AddRow(list, UI_GetNode(page, "Section")), "Text", "LC_EVENT_EVENT_title_tips");
  AddText(page, "List", "Body", GetGameTextChar(page.row().GetChar("Desc")));
}
}  // namespace

void Event_EventZoneVSZoneNew() { EventPage_Open(state.m_type); }

void Event_RefreshLeadingServerNew() { AskScores(state.m_type); }
void Event_UpdateLeadServerAckNew(const protocol::EventZvzServerDataAck& scores) {
  Held<protocol::ProEventDetailInfo>& detail = Event_EditData(state.m_type).detail;
  // Scores that arrive before the detail are dropped, because there is nothing to put them into.
  // Otherwise, only the kingdoms are replaced and the rest of the detail stays.
  if (!detail) return;
  *detail.edit().mutable_info()->mutable_zvzgsinfo() = scores.gsdatainfo();
  Event_Came(state.m_type, EVENT_ZVZ_SERVER_SCORE_AKC);
}
void Event_StopKVKNtf() { UI_GetPageLayerByName(kPage).stopActionByTag(kPoll); }

void Event_KVKBuffOpen(const google::protobuf::RepeatedPtrField<protocol::BuffNtfInfo>& buffs, const ItemList& items,
                       int icon) {
  constexpr int kLast = 3;
  const Page page = UI_OpenPage(kStrength, "LC_EVENT_KVK_BUFF_D_3");
  // Icon 3 has its own text, whether there are items or not. For the other icons, the text depends
  // on whether there are items.
  Say(page, "Text",
      icon == kLast   ? "LC_EVENT_KVK_BUFF_D_5"
      : items.empty() ? "LC_EVENT_KVK_BUFF_D_4"
                      : "LC_EVENT_KVK_BUFF_D");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  if (!items.empty()) {
    // Works on a copy with all counts set to 1, so that the caller's list keeps its amounts.
    ItemList shown = items;
    for (ItemCount& item : shown) item.count = 1;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Items"));
    UI_ShowFirstItems(row, shown, "");
    const double width = UI_GetNode(row, "Item1").getContentSize().width;
    // Up to three items are centred, with a distance that depends on their number. For a width of
    // 80, two items get 160, and one or three get 120. Longer lists keep the positions from the
    // layout.
    if (const int count = static_cast<int>(shown.size()); count <= 3)
      UI_CentreItems(row, count, count == 2 ? 2 * width : 1.5 * width);
  }
  for (const protocol::BuffNtfInfo& buff : buffs) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    const zgame::DataRow look = GetGameData(DataFileBuffShow, buff.bufftype(), 0);
    const zgame::DataRow attribute = GetGameData(DataFileCityAttributes, buff.bufftype());
    UI_GetImageView(row, "Icon").loadTexture(look.GetChar("STR_Icon"));
    Say(row, "Name", look.GetChar("STR_Title"));
    // `ValueType` 0 marks a percentage: an effect of 15 appears as "+15%", and with any other type
    // as "+15".
    Write(row, "Value", "+" + ToText(buff.effectnum()) + (attribute.GetInt("ValueType") ? "" : "%"));
    // Without a row in the table of attributes, the unit is unknown, so the value is hidden.
    Show(row, "Value", bool(attribute));
  }
}

void Event_KVKServerRankOpen() { EventPage_Open(kKingdoms, state.m_type, PaintKingdoms); }
void Event_KVKScoreRewardOpen() { EventPage_Open(kLords, state.m_type, PaintLords); }

// The responses arrive in the order of the requests.
void Event_KVKRankAck(const protocol::ZVZServerRankAck& lords) {
  // Removes requests from the front that no longer wait for an answer, until one does. This
  // response belongs to that one.
  while (!state.m_lordsRequests.empty() && !Answered(state.m_lordsRequests.front().wanted))
    state.m_lordsRequests.pop_front();
  // Nobody waits for this response, and its kingdom can't be determined, so it is ignored.
  if (state.m_lordsRequests.empty()) return;
  protocol::ZVZServerRankAck sorted = lords;
  // PaintLords adds the rows in the order of the message and places its line by index, so the
  // players must be sorted by rank.
  std::ranges::stable_sort(*sorted.mutable_rank(), {}, &protocol::ProRankInfo::rank);
  state.m_lords[state.m_lordsRequests.front().place] = Held<protocol::ZVZServerRankAck>(std::move(sorted));
  state.m_lordsRequests.pop_front();
  // Comes last, so that the list is stored and the queue is up to date when the page opens.
  Event_Came(state.m_type, EVENT_KVK_SERVER_RANK_ACK);
}

MODULE(Events, ServerWar) {
  state = {};
  // The war and its display afterwards share a page and its painting, which tells them apart by
  // `page.type`. When the event stops, the repeated score requests stop too.
  Event_Is({SERVER_EVENT_ZVZ, SERVER_EVENT_ZVZ_SHOW},
           {.page = kPage, .paint = Paint, .stopped = [](int) { Event_StopKVKNtf(); }});
  Event_Is({SERVER_EVENT_ZVZ_REVENGE}, {.page = kRevenge, .paint = PaintRevenge});
  HANDLE(EVENT_ZVZ_SERVER_SCORE_AKC, Event_UpdateLeadServerAckNew);
  HANDLE(EVENT_KVK_SERVER_RANK_ACK, Event_KVKRankAck);
}
