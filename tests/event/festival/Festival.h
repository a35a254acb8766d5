/*
 * Gives the festival tests a game with running events and short helpers for reaching page nodes.
 * The constructor sets the player id before it delivers the event list, and a test then opens a
 * page and supplies the replies that page needs.
 */
#pragma once
#include <initializer_list>

#include "Enum/Cmd.h"
#include "event/EventPage.h"
#include "host/Screen.h"
#include "protobuf/event.pb.h"
#include "support/City.h"

// A fresh game of player 77 in which the given events have started.
struct Festival : City {
  static constexpr int64_t kMe = 77;

  Festival(std::initializer_list<int> types) {
    GetAccountData().SetPlayerUserID(kMe);
    protocol::EventListInfo events;
    events.set_isloginntf(true);
    for (const int type : types) {
      protocol::SimpleEventInfo& event = *events.add_events();
      event.set_id(type);
      event.set_type(type);
      event.set_begintime(GetCurrServerTime() - 1000);
      event.set_lasttime(1'000'000'000);
    }
    deliver(EVENT_LIST_NTF, events);
  }
  // The four rewards need 100, 300, 600 and 1000 points, so 650 points reach three of them.
  void sendDetail(int type, int64_t points = 0) {
    protocol::ProEventDetailInfo detail;
    detail.mutable_info()->set_type(type);
    detail.set_points(points);
    for (const int score : {100, 300, 600, 1000}) detail.mutable_info()->add_rewards()->set_score(score);
    deliver(GET_EVENT_DETAIL_ACK, detail);
  }
};

// Looks the page up by name on each call; without a panel it returns the page itself.
inline Node On(std::string_view page, std::string_view panel = {}) {
  const Page open = UI_GetPageLayerByName(page);
  return panel.empty() ? Node(open) : UI_GetNode(open, panel);
}
// Places count from zero.
inline Node RowOf(const Node& panel, int place) { return UI_GetListView(panel, "List").getItem(place); }
inline bool Tap(const Node& parent, zgame::Control control) { return zgame::Screen_Tap(UI_GetNode(parent, control)); }
