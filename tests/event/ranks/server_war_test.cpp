/*
 * Checks the war between kingdoms and the donations that belong to it. War is a City that already
 * has the war listed, its detail delivered and its page open, so a test starts with the player
 * looking at the scores. The tests then let time pass and count requests, or answer them one by
 * one to see which answers reach the page. The donation tests deliver their own lists to a plain
 * City.
 */
#include "event/ranks/ServerWar.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "event/EventPage.h"
#include "event/ranks/KingdomDonation.h"
#include "host/AccountData.h"
#include "protobuf/event.pb.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/task3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_ZoneVSZoneNew", kLords[] = "UI/Event_ZoneVSZonePersonalRank",
               kDonation[] = "UI/Event_KVKDonate";
constexpr int64_t kHour = 3'600'000;

struct War : City {
  // The argument says how many milliseconds ago the war began, and a negative one puts the start
  // in the future. The war lasts an hour, so kHour means that it has just ended.
  War(int64_t began) {
    GetAccountData().SetHomeServerID(3);
    protocol::EventListInfo list;
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_type(SERVER_EVENT_ZVZ);
    event.set_id(70);
    deliver(EVENT_LIST_NTF, list);
    protocol::ProEventDetailInfo detail;
    protocol::EventInfo& info = *detail.mutable_info();
    info.set_type(SERVER_EVENT_ZVZ);
    info.set_id(70);
    info.set_begintime(GetCurrServerTime() - began);
    info.set_lasttime(kHour);
    // Kingdoms 9 and 7 have equal scores, and the home kingdom 3 is last with none.
    for (const auto& [server, score] : {std::pair{9, 500}, {7, 500}, {3, 0}}) {
      info.add_zvzgsinfo()->set_serverid(server);
      info.mutable_zvzgsinfo()->rbegin()->set_serverscorestr(std::to_string(score));
    }
    deliver(GET_EVENT_DETAIL_ACK, detail);
    EventPage_Open(SERVER_EVENT_ZVZ);
  }
  void sendPlayer(const char* name) {
    protocol::ZVZServerRankAck lords;
    lords.add_rank()->set_name(name);
    deliver(EVENT_KVK_SERVER_RANK_ACK, lords);
  }
  static std::string firstPlayer() {
    return UI_GetText(UI_GetListView(UI_GetPageLayerByName(kLords), "List").getItem(0), "Name").getString();
  }
};
}  // namespace

TEST(ServerWar, RequestsScoresOnlyDuringTheWar) {
  // Two requests in 41 seconds mean one about every 20 seconds. A war that has ended sends none,
  // and neither does one that begins 30 seconds into the wait.
  for (const auto& [began, asked] : {std::pair{0l, 2}, {kHour, 0}, {-30'000l, 0}}) {
    SCOPED_TRACE(began);
    War game(began);
    game.deliver(ITEM_UPDATE_NTF);  // refreshes the page
    game.run(41);
    EXPECT_EQ(game.count(EVENT_ZVZ_SERVER_SCORE_REQ), asked);
    protocol::SimpleEventInfo war;
    war.set_type(SERVER_EVENT_ZVZ);
    war.set_id(70);
    game.deliver(EVENT_STOP_NTF, war);
    game.deliver(ITEM_UPDATE_NTF);
    game.forgetSent();
    // Longer than the pause between two requests, so a timer that was still running would be
    // noticed. The same wait after the page is closed checks that nothing goes on in the
    // background.
    game.run(21);
    EXPECT_EQ(game.count(EVENT_ZVZ_SERVER_SCORE_REQ), 0) << "the event was stopped early";
    UI_ClosePageLayerByName(kPage);
    game.run(21);
    EXPECT_EQ(game.count(EVENT_ZVZ_SERVER_SCORE_REQ), 0);
  }
}

TEST(ServerWar, ShowsPlayersUnderTheRequestedKingdom) {
  War game(0);
  ASSERT_TRUE(game.tap(kPage, "Lords"));
  EXPECT_EQ(game.sent<protocol::ZVZServerRankReq>(EVENT_KVK_SERVER_RANK_REQ).serverid(), 3) << "the home kingdom";
  game.sendPlayer("Kora");
  EXPECT_EQ(War::firstPlayer(), "Kora");
  // The third tab is kingdom 9, although the detail lists it first, so the tabs don't follow the
  // order of the message.
  ASSERT_TRUE(game.tap(kLords, "Tab3"));
  EXPECT_EQ(game.sent<protocol::ZVZServerRankReq>(EVENT_KVK_SERVER_RANK_REQ).serverid(), 9);
  EXPECT_EQ(War::firstPlayer(), "Kora") << "until the new players are received";
  game.sendPlayer("Milo");
  EXPECT_EQ(War::firstPlayer(), "Milo");
  // Milo's list has already answered the request for kingdom 9. A further list belongs to no
  // request and must not replace it.
  game.sendPlayer("Nobody");  // not requested
  EXPECT_EQ(War::firstPlayer(), "Milo");
}

TEST(KingdomDonation, ConfirmsDiamondsAndRequestsRewardsAfterADonation) {
  City game;
  game.own(RES_DIAMOND, 50);
  protocol::EventKVKDonateInfo donations;
  protocol::DonateItem& entry = *donations.add_itemlist();
  entry.set_id(5);
  entry.set_donatetype(4);
  entry.set_num(1);
  entry.add_needres()->set_type(RES_DIAMOND);
  entry.mutable_needres(0)->set_amount(20);
  // The list is kept although it opens nothing. The page opened next already has its entries,
  // without another answer from the server.
  game.deliver(KVK_EVENT_DONATE_OPEN_ACK, donations);
  EXPECT_FALSE(UI_HasPageLayer(kDonation)) << "not requested";
  Event_KVKDonateOpen();
  ASSERT_TRUE(game.tap(kDonation, "Kind2"));
  ASSERT_TRUE(game.tap(kDonation, "Donate"));
  EXPECT_FALSE(game.wasSent(KVK_EVENT_DONATE_REQ));
  EXPECT_FALSE(game.wasSent(KVK_EVENT_AWARD_OPEN_REQ));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_messageBoxRadioButton"));
  // Gives the dialog time to finish opening before its button is tapped.
  game.run(0.5);
  ASSERT_TRUE(game.tap("UI/ui_messageBoxRadioButton", "Right"));
  // The donation is answered with the list of donations again. Only this answer, not the tap on
  // "Donate", leads to the request for the rewards.
  game.deliver(KVK_EVENT_DONATE_ACK, donations);
  EXPECT_TRUE(game.wasSent(KVK_EVENT_AWARD_OPEN_REQ));
  protocol::DonateAwardInfo awards;
  awards.add_awardlist()->set_status(TASK_STATUS_AVAILABLE);
  game.deliver(KVK_EVENT_AWARD_OPEN_ACK, awards);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kDonation), "Glow").isVisible());
}

TEST(KingdomDonation, DonationNeedsEnoughResourcesAndARemainingTurn) {
  // A donation costs 20 food and needs a turn. Only the first case has both: the second is one
  // food short, and the third has no turns left. Food is sent without the confirmation that
  // diamonds need.
  for (const auto& [food, left] : {std::pair{20, 1}, {19, 1}, {20, 0}}) {
    City game;
    game.own(RES_FOOD, food);
    protocol::EventKVKDonateInfo donations;
    protocol::DonateItem& entry = *donations.add_itemlist();
    entry.set_donatetype(1);
    entry.set_num(left);
    entry.add_needres()->set_type(RES_FOOD);
    entry.mutable_needres(0)->set_amount(20);
    game.deliver(KVK_EVENT_DONATE_OPEN_ACK, donations);
    Event_KVKDonateOpen();
    // The result of the tap is ignored, since only the request matters and two of the cases must
    // not send one.
    game.tap(kDonation, "Donate");
    EXPECT_EQ(game.wasSent(KVK_EVENT_DONATE_REQ), food == 20 && left) << food << " of 20, " << left << " left";
  }
}

TEST(KingdomDonation, StoreShowsUsedUpEntriesLast) {
  constexpr int kBuildersMark = 4617, kFoundersMark = 4618, kOther = 201;
  City game;
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_EVENT_KVK_DONATE);
  for (const auto& [cost, limit, done] :
       {std::tuple{kBuildersMark, 1, 1}, {kFoundersMark, 1, 1}, {kOther, 1, 1}, {kOther, 2, 1}, {kOther, 0, 5}}) {
    protocol::ExchangeDetail& entry = *store.add_list();
    // The size already includes the new entry, so the IDs run from 1 to 5.
    entry.set_exchangeid(store.list_size());
    entry.add_itemsreq()->set_id(cost);
    entry.add_itemsget()->set_id(202);
    entry.set_exchangelimit(limit);
    entry.set_exchangecnt(done);
  }
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  Event_KVKDonateOpen();
  // Entries 4 (one of two done) and 5 (no limit) can still be exchanged and come first. Entries 1,
  // 2 and 3 are used up, but only the two paid with marks stay, the founders' mark before the
  // builders'. Entry 3 costs another item and is dropped.
  Event_KVKDonateRefreshTab(UI_GetPageLayerByName(kDonation), 3);
  std::string order;
  for (const protocol::ExchangeDetail& entry : Event_Data(SOLO_EVENT_KVK_DONATE).store->list())
    order += std::to_string(entry.exchangeid());
  EXPECT_EQ(order, "4521") << "entries without a limit are never used up";
}
