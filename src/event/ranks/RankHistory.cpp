/*
 * Requests, keeps and shows the ranks of past events, for players and for alliances.
 * Event_RankMoreGet notes whether the answer should open the page or switch its tab, and
 * Event_LastListAck stores the list by its kind and does one or the other. On the page, a tab with
 * a stored list is shown at once, and otherwise requested. Event_RankMoreRefresh then draws the
 * events below each other, each with a heading and its ranks. Event_RankMoreForget empties the
 * lists, so that they are requested again.
 */
#include "event/ranks/RankHistory.h"

#include <map>

#include "Enum/Cmd.h"
#include "UISystem/KeptRows.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/Ranks.h"
#include "event/ranks/RankAll.h"
#include "host/ListContents.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_rankMore";
enum : int { kPlayers = 1, kAlliances };
KeptRows rows(kPage, "Row");

struct State {
  std::map<int, Held<protocol::LastEventListInfo>> m_past;  // by kind
  Wanted m_openRequest, m_switchRequest;                    // open the page, or switch it to the other kind
} state;

// Returns a period such as "24/12/20 18:00 - 24/12/27 18:00".
std::string Period(const protocol::ProLastEventInfo& event) {
  const auto date = [](int64_t moment) { return GetFormatTimeYMDHMString(moment / 1000.0, "/"); };
  // The message has the start and the duration, so the end is their sum. Both are in milliseconds,
  // which `date` divides down to seconds.
  return date(event.begintime()) + " - " + date(event.begintime() + event.lasttime());
}
}  // namespace

void Event_RankMoreForget() {
  state.m_past.clear();
  Event_RankAll_Forget();
}

void Event_RankMoreGet(int kind) {
  protocol::LastEventListReq request;
  request.set_eventtype(kind);
  // An open page means that the player tapped a tab, so the answer should switch it instead of
  // opening the page anew.
  Request(LAST_EVENT_LIST_REQ, request, UI_HasPageLayer(kPage) ? state.m_switchRequest : state.m_openRequest);
}

void Event_LastListAck(Held<protocol::LastEventListInfo> past) {
  // Both requests are checked before anything returns, so neither stays unanswered because the
  // other one matched.
  const bool opens = Answered(state.m_openRequest), switches = Answered(state.m_switchRequest);
  if (!opens && !switches) return;
  if (!past->events_size()) return Tip("LC_EVENT_Event_History_Ranking_6");
  // The kind is read from the first event, so a response is taken to hold events of a single kind.
  // An empty one has been turned away above, because it would have no first event.
  const int kind = past->events(0).eventtype();
  state.m_past[kind] = past;
  opens ? Event_RankMoreOpen() : Event_RankMoreChangeIndex(kind);
}

void Event_RankMoreOpen() {
  const Page page = UI_OpenPage(kPage, "LC_EVENT_Event_History_Ranking_1");
  Say(page, "Players", "LC_EVENT_Event_History_Ranking_2");
  Say(page, "Alliances", "LC_EVENT_Event_History_Ranking_3");
  const auto choose = [](int kind) {
    state.m_past.contains(kind) ? Event_RankMoreChangeIndex(kind) : Event_RankMoreGet(kind);
  };
  OnTouch(page, "Players", [=] { choose(kPlayers); });
  OnTouch(page, "Alliances", [=] { choose(kAlliances); });
  Event_RankMoreChangeIndex(kPlayers);
}

void Event_RankMoreChangeIndex(int kind) {
  const Page page = UI_GetPageLayerByName(kPage);
  // Other kinds are ignored, because they have no tab.
  if (!page || (kind != kPlayers && kind != kAlliances)) return;
  Show(page, "PlayersChosen", kind == kPlayers);
  Show(page, "AlliancesChosen", kind == kAlliances);
  Event_RankMoreRefresh(kind);
}

void Event_RankMoreRefresh(int kind) {
  constexpr int kMost = 500;  // rows with ranks, for all events together
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {kind});
  list.removeAllItems();
  const auto past = state.m_past.find(kind);
  // Without a stored list, the page stays empty until the response arrives.
  if (past == state.m_past.end()) return;
  // Counts across all events, both for the limit and to give each row its own place among the kept
  // rows.
  int shown = 0;
  for (const protocol::ProLastEventInfo& event : past->second->events()) {
    const Layout head = UI_AddRow(list, UI_GetNode(page, "Event"));
    Write(head, "Name", Event_GetNameByType(event.eventtypeid()));
    Write(head, "Period", Period(event));
    Say(head, "RankTitle", "LC_EVENT_rank");
    Say(head, "NameTitle", "LC_COMMON_Name1");
    Say(head, "ScoreTitle", "LC_EVENT_get_more_point_2");
    if (event.ranks().empty()) {
      const Layout empty = UI_AddRow(list, UI_GetNode(page, "Empty"));
      Say(empty, "Text", "LC_EVENT_EVENT_No_ranking");
    }
    for (const protocol::ProRankInfo& rank : event.ranks()) {
      // Leaves the inner loop alone, so later events still get their headings. With three events
      // of 300 ranks each, the first shows 300 rows, the second 200 and the third none.
      if (shown == kMost) break;
      const Layout row = rows.At(++shown);
      RankRow_Show(row, rank, kind == kAlliances);
      list.pushBackCustomItem(row);
    }
  }
}
Layout Event_GetRankPanel(int place) { return rows.At(place); }

MODULE(Events, EventRankHistory) {
  state = {};
  rows.Clear();
  HANDLE(LAST_EVENT_LIST_ACK, Event_LastListAck);
}
