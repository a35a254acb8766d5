/*
 * Checks the list of events, the red dots of unread ones, and the path from an entry, a jump or a
 * link to the page of an event. The Events fixture builds a server list, and its helpers deliver
 * that list, the read states and the details. The list must be delivered before an event can be
 * opened by its type. Opening then sends requests, and the page appears when the needed responses
 * have come. Most checks look at the visible rows or at the requests that were sent.
 */
#include <random>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "event/Event.h"
#include "event/EventPage.h"
#include "event/Links.h"
#include "event/Ranks.h"
#include "host/Log.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"

namespace {
constexpr char kCentre[] = "UI/Event_all", kPoints[] = "UI/Event_Champion";
constexpr int64_t kHour = 3'600'000;

struct Events : City {
  // The server's list as the test sees it. It is kept between deliveries, so a test can change an
  // entry and send everything again.
  protocol::EventListInfo list;

  // Adds an event that begins now and lasts one hour. Without an id it gets 1000 + type, the same
  // id that sendDetail uses. The returned reference lets a test change single fields before the
  // list is sent.
  protocol::SimpleEventInfo& add(int type, int id = 0) {
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_type(type);
    event.set_id(id ? id : 1000 + type);
    event.set_begintime(GetCurrServerTime());
    event.set_lasttime(kHour);
    return event;
  }
  // Delivers the list as the one sent at login, which updates the stored events without opening a
  // page.
  void sendList() {
    list.set_isloginntf(true);
    deliver(EVENT_LIST_NTF, list);
  }
  // The request has to come first: a list without the login flag opens the page only if the player
  // has asked for it.
  void openCenter() {
    Event_Open();
    list.set_isloginntf(false);
    deliver(EVENT_LIST_NTF, list);
  }
  void sendReadStates(const std::map<int, bool>& marks) {
    protocol::EventReadList all;
    for (const auto& [id, status] : marks) {
      all.add_list()->set_id(id);
      all.mutable_list(all.list_size() - 1)->set_status(status);
    }
    deliver(EVENT_READ_NTF, all);
  }
  // The id is derived from the type. For an event that was added with an id of its own, such as 7,
  // the detail matches by type but not by id.
  void sendDetail(int type, int64_t points) {
    protocol::ProEventDetailInfo detail;
    detail.mutable_info()->set_type(type);
    detail.mutable_info()->set_id(1000 + type);
    detail.set_points(points);
    deliver(GET_EVENT_DETAIL_ACK, detail);
  }
  // Returns the names from top to bottom, so that one comparison covers order, count and hidden
  // entries.
  static std::vector<std::string> rows() {
    std::vector<std::string> names;
    for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kCentre), "List").getItems())
      names.push_back(UI_GetText(row, "Name").getString());
    return names;
  }
  static Node row(int place) { return UI_GetListView(UI_GetPageLayerByName(kCentre), "List").getItem(place); }
};
std::string Name(int type) { return Event_GetNameByType(type); }
}  // namespace

// A server may send types that aren't in the table, events without an end, and duplicates. The order must be consistent for
// them, too. Otherwise std::sort could read beyond the list.
TEST(EventCentre, SortsAnyListConsistently) {
  Events game;
  // The fixed seed makes a failure repeatable. With 300 events and ids below 90, duplicates are
  // certain.
  std::mt19937 random(7);
  const int types[] = {SOLO_EVENT_BUILDING, SOLO_EVENT_RESEARCH, SOLO_EVENT_POWER, 199, -5, 0};
  for (int i = 0; i < 300; ++i) {
    protocol::SimpleEventInfo& event = game.add(types[random() % std::size(types)], int(random() % 90));
    // About a quarter of the events last INT64_MAX. Adding that to the begin time would overflow,
    // and a wrapped end would sort a lasting event among the expired ones.
    event.set_lasttime(random() % 4 ? int64_t(random() % 5) * kHour : INT64_MAX);
    event.set_awardtime(random() % 2 ? kHour : -kHour);
    event.set_read(random() % 2);
  }
  game.sendList();
  game.sendReadStates({{1, true}, {2, true}, {3, false}});
  const auto order = [] {
    std::string all;
    for (const EventRecord& event : Event_GetEventListInfoByEventPage(1)) all += std::to_string(event->id()) + " ";
    return all;
  };
  const std::string first = order();
  EXPECT_FALSE(first.empty());
  for (int i = 0; i < 5; ++i) {
    // The same events arrive in another order. The result may not depend on it, so events that are
    // equal in one property need a further one to decide.
    std::shuffle(game.list.mutable_events()->begin(), game.list.mutable_events()->end(), random);
    game.sendList();
    EXPECT_EQ(order(), first);
  }
}

TEST(EventCentre, UnreadEventsComeFirstThenThoseEndingSoonest) {
  Events game;
  // The power event ends last but is the only visible unread one, so it leads. The two read ones
  // follow by their end, 1 h before 2 h, and the hidden one gets no row.
  game.add(SOLO_EVENT_POWER).set_lasttime(5 * kHour);
  game.add(SOLO_EVENT_RESEARCH).set_lasttime(kHour);
  game.add(SOLO_EVENT_BUILDING).set_lasttime(2 * kHour);
  game.add(SOLO_EVENT_PVP).set_hide(1);
  game.sendList();
  game.sendReadStates({{1000 + SOLO_EVENT_RESEARCH, true}, {1000 + SOLO_EVENT_BUILDING, true}});
  game.openCenter();
  EXPECT_EQ(game.rows(), (std::vector{Name(SOLO_EVENT_POWER), Name(SOLO_EVENT_RESEARCH), Name(SOLO_EVENT_BUILDING)}));
  EXPECT_TRUE(UI_GetNode(game.row(0), "Red").isVisible());
  EXPECT_FALSE(UI_GetNode(game.row(1), "Red").isVisible());
}

// The server replaces all read states by those that it receives. If the state of an event were missing, its red dot would
// return.
TEST(EventCentre, OpeningAnEventSendsTheReadStateOfAllEvents) {
  Events game;
  game.add(SOLO_EVENT_POWER, 7);
  game.add(SOLO_EVENT_RESEARCH, 8);
  game.openCenter();
  EXPECT_TRUE(game.tap(kCentre, "Open"));
  // No read states have arrived yet. Sending some now would overwrite marks that the client
  // doesn't know.
  EXPECT_FALSE(game.wasSent(EVENT_READ_REQ));
  game.sendDetail(SOLO_EVENT_POWER, 0);
  UI_ClosePageLayerByName(kPoints);

  // Now the states are known. Event 8 was read before and event 7 is read by the tap, and the
  // request must carry both.
  game.sendReadStates({{7, false}, {8, true}});
  EXPECT_TRUE(game.tap(kCentre, "Open"));
  const auto marks = game.sent<protocol::EventReadList>(EVENT_READ_REQ);
  ASSERT_EQ(marks.list_size(), 2);
  EXPECT_TRUE(marks.list(0).status() && marks.list(1).status());
  EXPECT_FALSE(Event_HasUnreadEvent());
}

TEST(EventCentre, EventListOpensThePageOnlyAfterARequest) {
  Events game;
  game.add(SOLO_EVENT_POWER);
  game.list.set_isloginntf(false);
  game.deliver(EVENT_LIST_NTF, game.list);
  EXPECT_FALSE(UI_HasPageLayer(kCentre));
  game.openCenter();
  ASSERT_TRUE(UI_HasPageLayer(kCentre));
  UI_ClosePageLayerByName(kCentre);
  // The first list has used up the request, so a later one updates the events without bringing the
  // closed page back.
  game.deliver(EVENT_LIST_NTF, game.list);
  EXPECT_FALSE(UI_HasPageLayer(kCentre));
}

TEST(EventCentre, EventsForANewerVersionOfferTheUpdate) {
  Events game;
  // The two versions lie on either side of the limit: 100 is still supported, 101 isn't.
  game.add(SOLO_EVENT_RESEARCH).set_minversion(100);
  game.add(SOLO_EVENT_POWER).set_minversion(101);
  game.openCenter();
  EXPECT_EQ(game.rows(), (std::vector{Name(SOLO_EVENT_RESEARCH), GetGameTextChar("LC_ALERT_NEED_NEW_CLIENT_VERSION")}));
  EXPECT_TRUE(UI_GetNode(game.row(1), "Name").isShown());
  EXPECT_TRUE(UI_GetNode(game.row(1), "Update").isVisible());
  EXPECT_FALSE(UI_GetNode(game.row(1), "Red").isVisible())
      << "a tap opens the app store, so the red dot could never disappear";
}

TEST(EventCentre, PassesArenaResponsesToTheArenaPage) {
  Events game;
  // The arena event isn't listed yet, so its detail must not start the arena's own request. After
  // sendList the same response does.
  game.sendDetail(SOLO_EVENT_PVP_ARENA, 0);
  EXPECT_FALSE(game.wasSent(PVP_ARENA_INFO_REQ));
  game.add(SOLO_EVENT_PVP_ARENA);
  game.sendList();
  game.sendDetail(SOLO_EVENT_PVP_ARENA, 0);
  EXPECT_TRUE(game.wasSent(PVP_ARENA_INFO_REQ));

  protocol::ProEventRankListInfo ranks;
  ranks.set_eventtype(SOLO_EVENT_PVP_ARENA);
  Event_RankOpen(SOLO_EVENT_PVP_ARENA, 1000 + SOLO_EVENT_PVP_ARENA);
  game.deliver(EVENT_RANKLIST_ACK, ranks);
  EXPECT_EQ(zgame::Notes().back(), "Arena_MainInfo");
  Day_Begun();
  // The one request comes from Event_RankOpen. Day_Begun must not add a second one.
  EXPECT_EQ(game.count(EVENT_RANKLIST_REQ), 1) << "a refresh at midnight would open the arena page";
}

TEST(EventCentre, JumpOpensTheListedEventWithTheLowestType) {
  Events game;
  for (int type : {7, 3, 200}) game.add(type);
  // No list has arrived, so there is nothing to jump to. The call must not disturb the jump after
  // the list.
  Event_GotoFirst(1, 10);
  game.sendList();
  Event_GotoFirst(1, 10);
  // Type 200 lies outside the range 1 to 10. Type 3 wins over 7 although it was added later.
  EXPECT_EQ(game.sent<protocol::EventDetailReqInfo>(GET_EVENT_DETAIL_REQ).type(), 3);
  // The entry at index 1 is the event of type 3. Once it has stopped, the same jump finds type 7.
  game.deliver(EVENT_STOP_NTF, game.list.events(1));
  Event_GotoFirst(1, 10);
  EXPECT_EQ(game.sent<protocol::EventDetailReqInfo>(GET_EVENT_DETAIL_REQ).type(), 7);
  EXPECT_FALSE(Event_HasEventByType(3));
}

TEST(EventCentre, EventLinksAppearOnlyWhileTheEventIsListed) {
  Events game;
  game.add(SOLO_EVENT_RESEARCH);
  game.sendList();
  // The button starts hidden, so a visible one proves that Event_ShowLink found a target. An empty
  // result means that it stayed hidden.
  const auto caption = [](std::string_view link) {
    const Button go = Button::create();
    go.setVisible(false);
    Event_ShowLink(go, link);
    return go.isVisible() ? go.getTitleText() : "";
  };
  EXPECT_EQ(caption("event#" + std::to_string(SOLO_EVENT_RESEARCH)), Name(SOLO_EVENT_RESEARCH));
  EXPECT_EQ(caption("gotoevent#" + std::to_string(SOLO_EVENT_RESEARCH)), Name(SOLO_EVENT_RESEARCH));
  EXPECT_EQ(caption("gotoevent#" + std::to_string(SOLO_EVENT_POWER)), "");
  // This link carries no event number, and its caption is a fixed text instead of an event name.
  EXPECT_EQ(caption("opendanrenevent"), GetGameTextChar("LC_EVENT_EVENT_World_BOSS_7"));
}

TEST(EventPage, IgnoresResponsesForOtherEvents) {
  Events game;
  game.add(SOLO_EVENT_POWER);
  game.add(SOLO_EVENT_RESEARCH);
  game.sendList();
  Event_GotoByType(SOLO_EVENT_POWER);
  EXPECT_EQ(game.sent<protocol::EventDetailReqInfo>(GET_EVENT_DETAIL_REQ).id(), 1000 + SOLO_EVENT_POWER);
  game.sendDetail(SOLO_EVENT_RESEARCH, 5);  // a late response, or one for another feature
  EXPECT_FALSE(UI_HasPageLayer(kPoints));
  game.sendDetail(SOLO_EVENT_POWER, 70);
  const Page page = UI_GetPageLayerByName(kPoints);
  ASSERT_TRUE(page);
  // The open page belongs to the other event, so neither its title nor its points may change.
  game.sendDetail(SOLO_EVENT_RESEARCH, 6);
  EXPECT_EQ(UI_GetText(page, "Title").getString(), Name(SOLO_EVENT_POWER));
  EXPECT_EQ(UI_GetText(page, "Points").getString(), GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + "70");

  // An update carries just the new points. The open page has to show them without another detail
  // response.
  protocol::ProEventUpdate update;
  update.set_type(SOLO_EVENT_POWER);
  update.set_id(1000 + SOLO_EVENT_POWER);
  update.set_point(90);
  game.deliver(EVENT_UPDATE_NTF, update);
  EXPECT_EQ(UI_GetText(page, "Points").getString(), GetGameTextChar("LC_EVENT_EVENT_my_glory_point") + "90");
}

// Events share layouts, and each event refreshes only the controls that it uses.
TEST(EventPage, ClearsTheContentsOfThePreviousEvent) {
  Events game;
  game.add(SOLO_EVENT_POWER);
  game.add(SOLO_EVENT_RESEARCH);
  game.sendList();
  protocol::ProEventDetailInfo detail;
  detail.mutable_info()->set_type(SOLO_EVENT_POWER);
  detail.mutable_info()->add_rewards()->set_score(100);
  // Opens an event on the shared layout and returns how many controls its reward track holds. The
  // type in detail must match the argument, or the response is ignored.
  const auto open = [&](int type) {
    Event_GotoByType(type);
    game.deliver(GET_EVENT_DETAIL_ACK, detail);
    return UI_GetNode(UI_GetPageLayerByName(kPoints), "Track").getChildrenCount();
  };
  EXPECT_EQ(open(SOLO_EVENT_POWER), 1);
  detail.mutable_info()->set_type(SOLO_EVENT_RESEARCH);
  detail.mutable_info()->clear_rewards();
  // The second event has no score rewards, so nothing paints its track. The one control of the
  // first event would remain if the page weren't cleared.
  detail.mutable_info()->add_rankrewards();
  EXPECT_EQ(open(SOLO_EVENT_RESEARCH), 0) << "this event rewards only ranks";
}

TEST(EventCentre, EventsOfTheSameTypeKeepTheirRows) {
  Events game;
  game.add(SOLO_EVENT_POWER, 7);
  // Both events have the same type, and the later end puts this one second. A detail response
  // names the type, and refreshing the rows by type alone would give both the same id.
  game.add(SOLO_EVENT_POWER, 8).set_lasttime(2 * kHour);
  game.openCenter();
  game.sendDetail(SOLO_EVENT_POWER, 70);
  EXPECT_EQ(UI_GetButton(game.row(0), "Open").getIntUserData(), 7);
  EXPECT_EQ(UI_GetButton(game.row(1), "Open").getIntUserData(), 8);
}

TEST(EventCentre, EventsWithTheSameIDKeepTheirRows) {
  Events game;
  game.add(SOLO_EVENT_POWER, 7);
  // The opposite case: equal ids and different types. A row is therefore identified by type and id
  // together.
  game.add(SOLO_EVENT_RESEARCH, 7).set_lasttime(2 * kHour);
  game.openCenter();
  const std::vector<std::string> names = game.rows();
  game.sendDetail(SOLO_EVENT_POWER, 70);
  game.sendDetail(SOLO_EVENT_RESEARCH, 70);
  EXPECT_EQ(game.rows(), names);
}

// Registers other requests for this event. The page needs the detail and the store, but doesn't wait for the quests.
TEST(EventPage, OpensOnlyAfterAllRequiredResponses) {
  Events game;
  // The paint function captures nothing, so it can count only in a static variable. That keeps its
  // value between runs and must be reset.
  static int painted;
  painted = 0;
  Event_Is({SOLO_EVENT_POWER}, {.asks = {AskStore, Later(AskQuests), AskDetail},
                                .tooEarly = "LC_ALERT_EVENT_NOT_READY",
                                .page = kPoints,
                                .paint = [](const EventPage&) { ++painted; }});
  // The event is ready 1,800,000 ms after its beginning. The run below lasts kHour / 2000 = 1800
  // s, which reaches exactly that moment.
  game.add(SOLO_EVENT_POWER).set_readytime(kHour / 2);
  game.sendList();
  Event_GotoByType(SOLO_EVENT_POWER);
  EXPECT_FALSE(game.wasSent(GET_EVENT_DETAIL_REQ)) << "too early";
  game.run(kHour / 2000.0);
  Event_GotoByType(SOLO_EVENT_POWER);
  game.sendDetail(SOLO_EVENT_POWER, 1);
  EXPECT_EQ(painted, 0);
  EXPECT_TRUE(UI_HasPageLayer("UI/Waiting_connect"));
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_EVENT_POWER);
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_TRUE(UI_HasPageLayer(kPoints));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect")) << "the page doesn't wait for the quests";
  EXPECT_TRUE(game.wasSent(TURNTABLE_QUEST_LIST_REQ));
  // The page may be painted several times while it opens, so the check compares with the count
  // before the quests instead of a fixed number.
  const int before = painted;
  protocol::TurntableQuestList quests;
  quests.set_eventtype(SOLO_EVENT_POWER);
  game.deliver(TURNTABLE_QUEST_LIST_NTF, quests);
  EXPECT_GT(painted, before);

  UI_ClosePageLayerByName(kPoints);
  painted = 0;
  Event_GotoByType(SOLO_EVENT_POWER);
  protocol::CommonAckInfo refused;
  // A refusal names the request in api and has a code other than 0. It ends the whole opening, so
  // the two responses that still arrive must not complete it.
  refused.set_api(EXCHANGE_STORE_LIST_REQ);
  refused.set_code(1);
  game.deliver(COMMON_ACK, refused);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  game.sendDetail(SOLO_EVENT_POWER, 1);
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_EQ(painted, 0) << "a refused request must not open the page";

  Event_GotoByType(SOLO_EVENT_POWER);
  game.run(31);  // the wait for the responses ends after 30 s
  game.sendDetail(SOLO_EVENT_POWER, 1);
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_EQ(painted, 0);
}
