/*
 * Tests the pages on which players draw prizes with tickets: two turntables and the titan feast. A
 * test sets the number of tickets, delivers the prizes, opens the page and taps One or Ten. Then
 * win or refuse supplies the server's response. Prizes appear only after an animation, so the game
 * has to run before a result can be checked, and the next draw has to wait for it too.
 */
#include "event/shops/Turntable.h"

#include "Enum/Cmd.h"
#include "Enum/Task.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/shops/TitanFete.h"
#include "host/Screen.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_Turntable", kTitans[] = "UI/Event_TitanTurntable", kFeast[] = "UI/Event_TitanFete";
constexpr char kReward[] = "UI/UI_Reward_Item_Show";
constexpr int kTicket = 201, kFeastTicket = 17769;

// Builds a wheel with 12 places on which a draw costs one ticket. Place 1 has the item `first` and
// the others have 302, so two lists with a different `first` differ in that place alone.
protocol::TurntableList Prizes(int type, int first = 301) {
  protocol::TurntableList wheel;
  wheel.set_eventtype(type);
  wheel.set_index(5);
  wheel.mutable_item()->set_id(kTicket);
  wheel.mutable_item()->set_amount(1);
  for (int place = 1; place <= 12; ++place) wheel.add_nodes()->mutable_item()->set_id(place == 1 ? first : 302);
  for (const int points : {100, 300}) wheel.add_chests()->set_point(points);
  wheel.set_curpoint(200);
  return wheel;
}

// A city with tickets and helpers for the server's messages. The default of 9 tickets is enough
// for one draw but not for ten. The overload of `run` that starts events would hide the one that
// lets time pass, so the using declaration brings that one back.
struct Draws : City {
  explicit Draws(int tickets = 9) { own(kTicket, tickets); }
  // Hides the inherited `own`, which other tests use for resources such as diamonds. This one sets
  // the total amount of an item and adds nothing to the old amount.
  void own(int item, int amount) {
    protocol::UserItems items;
    items.add_items()->set_id(item);
    items.mutable_items(0)->set_amount(amount);
    deliver(ITEM_UPDATE_NTF, items);
  }
  void run(const std::vector<int>& types) {  // starts events of these types
    protocol::EventListInfo events;
    for (const int type : types) {
      protocol::SimpleEventInfo& event = *events.add_events();
      event.set_type(type);
      event.set_begintime(GetCurrServerTime());
      event.set_lasttime(1'000'000);
    }
    deliver(EVENT_LIST_NTF, events);
  }
  using Game::run;
  // `place` is where the light has to stop, and each of the `items` awarded is a single 302.
  void win(int type, int place, int items = 1) {
    protocol::TurntableAck won;
    won.set_eventtype(type);
    won.set_index(place);
    for (int i = 0; i < items; ++i) {
      won.add_awarditems()->set_id(302);
      won.mutable_awarditems(i)->set_amount(1);
    }
    deliver(TURNTABLE_ACK, won);
  }
  // A code of 1 reports that the request failed. The game then shows a message box, which the test
  // has to close.
  void refuse(int request) {
    protocol::CommonAckInfo refused;
    refused.set_api(request);
    refused.set_code(1);
    deliver(COMMON_ACK, refused);
  }
};
// Dialogs ignore taps during their opening animation.
bool Press(Game& game, Control button) {
  game.run(1);
  return game.tap("UI/ui_messageBox", button);
}
Node Prize(int place) { return UI_GetNode(UI_GetPageLayerByName(kPage), "Prize" + std::to_string(place)); }
}  // namespace

TEST(Turntable, TheLightStopsAtThePrizeAndNewPrizesAreMarked) {
  Draws game;
  game.deliver(TURNTABLE_LIST_ACK, Prizes(SPECIAL_EVENT_TURN_TABLE));
  Event_TurntableOpen();
  const Page page = UI_GetPageLayerByName(kPage);
  // The chests at 100 and 300 points divide the bar into two equal halves. 200 points fill the
  // first half and half of the second, which is 50 + 25 = 75.
  EXPECT_EQ(UI_GetLoadingBar(UI_GetNode(page, "Chests2"), "Bar").getPercent(), 75);
  EXPECT_TRUE(game.tap(kPage, "One"));
  EXPECT_FALSE(game.sent<protocol::TurntableNewReq>(TURNTABLE_NEW_REQ).isten());
  // New prizes arrive between the tap and the result. Place 1 changes from 301 to 303, but it must
  // not be marked before the light has stopped.
  game.deliver(TURNTABLE_LIST_ACK, Prizes(SPECIAL_EVENT_TURN_TABLE, 303));
  game.win(SPECIAL_EVENT_TURN_TABLE, 3);
  game.run(2);
  EXPECT_FALSE(UI_GetNode(Prize(1), "New").isVisible()) << "the light is still moving";
  EXPECT_FALSE(UI_HasPageLayer(kReward));
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReward); }, 5));
  EXPECT_EQ(UI_GetNode(page, "Light").getPosition(), Prize(3).getPosition());
  EXPECT_TRUE(UI_GetNode(Prize(1), "New").isVisible());
}

// The server can change the prizes at any time, for example at midnight.
TEST(Turntable, MarksANewFirstPrizeWithoutADraw) {
  for (const int type : {SPECIAL_EVENT_TURN_TABLE, SOLO_EVENT_TITAN_TURN}) {
    SCOPED_TRACE(type);
    Draws game;
    const auto isMarked = [&] {
      const Page page = UI_GetPageLayerByName(type == SOLO_EVENT_TITAN_TURN ? kTitans : kPage);
      return UI_GetNode(UI_GetNode(page, "Prize1"), "New").isVisible();
    };
    // There is no earlier list to compare with, so the first prize doesn't count as new.
    game.deliver(TURNTABLE_LIST_ACK, Prizes(type));
    EventPage_Open(type);
    game.own(kTicket, 8);
    EXPECT_FALSE(isMarked()) << "only the tickets have changed";
    game.deliver(TURNTABLE_LIST_ACK, Prizes(type, 303));
    // The mark must still be there after another change of tickets.
    game.own(kTicket, 7);
    EXPECT_TRUE(isMarked());
  }
}

TEST(Turntable, OffersPacksToPlayersWithTooFewTickets) {
  for (const bool sold : {false, true}) {
    Draws game;
    game.run({SPECIAL_EVENT_TURN_TABLE, sold ? SOLO_EVENT_MID_AUTUMN_PKG : SOLO_EVENT_START_TURN_TABLE_PKG});
    game.deliver(TURNTABLE_LIST_ACK, Prizes(SPECIAL_EVENT_TURN_TABLE));
    Event_TurntableOpen();
    EXPECT_TRUE(game.tap(kPage, "Ten")) << "9 tickets aren't enough for ten draws";
    EXPECT_FALSE(game.wasSent(TURNTABLE_NEW_REQ));
    // If the mid-autumn event is running, the tap closes the wheel and requests packs. With the
    // other pack event, the wheel stays open and no list is requested.
    EXPECT_EQ(UI_HasPageLayer(kPage), !sold);
    EXPECT_EQ(game.wasSent(IAP_LIST_BY_TYPE_REQ), sold);
  }
}

TEST(Turntable, DailyTitanQuestsComeBeforeChallenges) {
  Draws game(0);
  game.run({SOLO_EVENT_TITAN_TURN});
  protocol::TurntableQuestList quests;
  quests.set_eventtype(SOLO_EVENT_TITAN_TURN);
  // The day ends in 5 seconds, so the run of 7 seconds at the end of the test passes this moment.
  quests.set_resettime(GetCurrServerTime() + 5000);
  // A start time of 0 makes a quest a daily one. The others are challenges.
  for (const auto& [id, start, status] : {std::tuple{1, 7, QSTATUS_NORMAL},
                                          {2, 0, QSTATUS_REWARD},
                                          {3, 5, QSTATUS_NORMAL},
                                          {4, 9, QSTATUS_FINISH},
                                          {5, 0, QSTATUS_NORMAL}}) {
    protocol::TurntableQuest& quest = *quests.add_quests();
    quest.set_id(id);
    quest.set_starttime(start);
    quest.set_status(status);
  }
  game.deliver(TURNTABLE_QUEST_LIST_NTF, quests);
  game.deliver(TURNTABLE_LIST_ACK, Prizes(SOLO_EVENT_TITAN_TURN));
  Event_TitanTurntable_Open();
  // The player has no tickets, so a message box appears instead of a draw.
  EXPECT_TRUE(game.tap(kTitans, "One"));
  EXPECT_TRUE(Press(game, "Right"));
  const Page page = UI_GetPageLayerByName(kTitans);
  std::string order;
  for (const Node& row : UI_GetListView(page, "List").getItems()) {
    // Heading rows have no Act button. They become "|", so the string shows where each group
    // begins.
    const Node act = UI_Find(row, "Act");
    if (!act) order += "|";
    else order += UI_GetNode(row, "Claimed").isVisible() ? "claimed " : Button(act).getTitleText() + " ";
  }
  const std::string go = GetGameTextChar("LC_MAP_coordinate_find_botton"),
                    claim = GetGameTextChar("LC_EVENT_ComeBack_Signin_Btn_2");
  // The first group has the daily quests, with quest 5 before claimed quest 2. In the second,
  // finished quest 4 comes before 1 and 3, which are still in progress.
  EXPECT_EQ(order, "|" + go + " claimed |" + claim + " " + go + " " + go + " ");
  game.run(7);
  EXPECT_EQ(game.count(TURNTABLE_QUEST_LIST_REQ), 1) << "requested once, when the day ends";
}

TEST(TitanFeast, TheNextDrawWaitsUntilThePrizesWereShown) {
  Draws game;
  game.own(kFeastTicket, 99);
  protocol::TurntableList draws;
  draws.set_eventtype(SOLO_EVENT_NEW_TITAN);
  game.deliver(TURNTABLE_LIST_ACK, draws);
  EventPage_Open(SOLO_EVENT_NEW_TITAN);
  game.tap(kFeast, "Ten");
  EXPECT_FALSE(game.wasSent(TURNTABLE_NEW_REQ)) << "ten draws cost 100 tickets";
  // Returns the number of all draw requests so far, so an ignored tap leaves the result unchanged.
  const auto drawn = [&] {
    game.tap(kFeast, "One");
    return game.count(TURNTABLE_NEW_REQ);
  };
  EXPECT_EQ(drawn(), 1);
  // The first draw has no response yet, so this tap is ignored.
  EXPECT_EQ(drawn(), 1);
  game.refuse(TURNTABLE_NEW_REQ);
  EXPECT_TRUE(Press(game, "Middle"));
  EXPECT_EQ(drawn(), 2) << "a refused draw has no prizes to show";
  game.win(SOLO_EVENT_NEW_TITAN, 0);
  // The reward page has to appear and disappear again before One works for the third draw.
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer(kReward); }, 5));
  EXPECT_TRUE(game.until([] { return !UI_HasPageLayer(kReward); }, 9));
  EXPECT_EQ(drawn(), 3);
}
