/*
 * Tests the stores in which players exchange items for others: how many exchanges are possible,
 * how the store page reacts, and the preview of the stages. Entry builds an offer, and Open goes
 * to the event and delivers a store with such offers. The same response can also belong to the
 * newcomer page, to an external page or to a request in the background, and the tests check that
 * it reaches the right place. Repeated responses must not be counted twice.
 */
#include "event/Stores.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "event/shops/Exchange.h"
#include "host/Log.h"
#include "host/Screen.h"
#include "outside/Task.h"
#include "protobuf/event.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"
#include "support/Events.h"
#include "support/Tables.h"

namespace {
constexpr char kPage[] = "UI/Event_exchange";
using Prices = std::vector<std::pair<int, int>>;  // item IDs and amounts

void Own(Game& game, const Prices& owned) {
  protocol::UserItems items;
  for (const auto& [id, amount] : owned) {
    items.add_items()->set_id(id);
    items.mutable_items()->rbegin()->set_amount(amount);
  }
  game.deliver(ITEM_UPDATE_NTF, items);
}

// Builds an offer that costs `prices` and gives item 301, with the ID as the amount. A `limit` of
// 0 means that the number of exchanges is unlimited, and `done` is how many have already been
// made.
protocol::ExchangeDetail Entry(int id, const Prices& prices, int limit = 0, int done = 0) {
  protocol::ExchangeDetail entry;
  entry.set_exchangeid(id);
  entry.set_exchangelimit(limit);
  entry.set_exchangecnt(done);
  for (const auto& [item, amount] : prices) {
    entry.add_itemsreq()->set_id(item);
    entry.mutable_itemsreq()->rbegin()->set_amount(amount);
  }
  entry.add_itemsget()->set_id(301);
  entry.mutable_itemsget(0)->set_amount(id);
  return entry;
}

// The store is delivered after going to the event, as the response to that visit. A store that
// arrives in the background doesn't open the page.
void Open(Game& game, const std::vector<protocol::ExchangeDetail>& entries) {
  ListEvent(game, SOLO_EVENT_EXCHANGE);
  Event_GotoByType(SOLO_EVENT_EXCHANGE);
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_EVENT_EXCHANGE);
  for (const protocol::ExchangeDetail& entry : entries) *store.add_list() = entry;
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
}
Node Row(int place) { return UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(place); }
}  // namespace

TEST(Stores, OwnedItemsAndRemainingTimesLimitExchanges) {
  City game;
  Own(game, {{201, 7}, {202, 100}});
  game.own(RES_DIAMOND, 250);
  // The player has 7 of item 201 and 100 of 202. 7 / 2 allows 3 exchanges, but 100 / 50 reduces
  // the second case to 2. A limit of 5 leaves 2 after 3 exchanges and 0 after 5. A price of 8 is
  // too high. A price of 0 can't be a divisor and gives 1.
  for (const auto& [entry, most] : {std::pair{Entry(1, {{201, 2}}), 3},
                                    {Entry(1, {{201, 2}, {202, 50}}), 2},
                                    {Entry(1, {{201, 1}}, 5, 3), 2},
                                    {Entry(1, {{201, 1}}, 5, 5), 0},
                                    {Entry(1, {{201, 8}}), 0},
                                    {Entry(1, {{201, 0}}), 1}})
    EXPECT_EQ(Exchange_Most(entry), most) << entry.ShortDebugString();
  // Resources limit the count in the same way: 250 diamonds at 100 each are enough for 2
  // exchanges.
  protocol::ExchangeDetail paid = Entry(1, {});
  paid.add_resreq()->set_type(RES_DIAMOND);
  paid.mutable_resreq(0)->set_amount(100);
  EXPECT_EQ(Exchange_Most(paid), 2);
}

TEST(Stores, AsksForTheCountIfSeveralExchangesArePossible) {
  City game;
  Own(game, {{201, 7}});
  Open(game,
       {Entry(1, {{201, 5}}, 9), Entry(2, {{201, 2}}), Entry(3, {}), Entry(4, {{201, 1}, {202, 1}, {301, 1}, {302, 1}})});
  ASSERT_EQ(UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItemsCount(), 2)
      << "only entries with one to three costs";
  // 7 / 5 allows a single exchange, so the request is sent without asking for a count.
  zgame::Screen_Tap(UI_GetButton(Row(0), "Exchange"));
  EXPECT_EQ(game.sent<protocol::BatchExchange>(EXCHANGE_STORE_NEW_REQ).id(), 1);
  protocol::ItemExchangeInfo done;
  done.set_id(1);
  done.set_cnt(1);
  // The first response reduces the 9 remaining exchanges to 8, and the second must not reduce them
  // to 7.
  for (int times = 0; times < 2; ++times) game.deliver(EXCHANGE_STORE_ACK, done);
  EXPECT_EQ(UI_GetText(Row(0), "Left").getString(), "8") << "a duplicate response must not count";
  // 6 / 2 allows 3 exchanges, so the tap opens the window for the count. It starts at 1, and Plus
  // makes it 2.
  Own(game, {{201, 6}});
  zgame::Screen_Tap(UI_GetButton(Row(1), "Exchange"));
  EXPECT_TRUE(game.tap("UI/ui_bag_buy", "Plus"));
  EXPECT_TRUE(game.tap("UI/ui_bag_buy", "Ok"));
  const auto sent = game.sent<protocol::BatchExchange>(EXCHANGE_STORE_NEW_REQ);
  EXPECT_EQ(std::pair(sent.id(), sent.cnt()), std::pair(2, 2));
}

TEST(Stores, PassesTheNewcomerStoreToTheSevenDaysPage) {
  City game;
  // Counts how often the page was refreshed, using the notes that the host records. Older notes
  // may exist, so the test compares with the count from the start.
  const auto painted = [] { return std::ranges::count(zgame::Notes(), "Task_Detail_RefreshCurrActive7DaysTab"); };
  const auto before = painted();
  WaitingConnnect_Start();
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_EVENT_NEWBIE);
  *store.add_list() = Entry(1, {{201, 5}}, 9);
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  ASSERT_EQ(Task_GetSevenDaysExchangeList()->list_size(), 1);
  protocol::ItemExchangeInfo done;
  done.set_id(1);
  done.set_cnt(2);
  Packet_Full(EXCHANGE_STORE_NEW_REQ, protocol::BatchExchange());
  // There was one request, so only one response may count. The result is 2 exchanges, not 4.
  for (int time = 0; time < 2; ++time) game.deliver(EXCHANGE_STORE_ACK, done);
  EXPECT_EQ(Task_GetSevenDaysExchangeList()->list(0).exchangecnt(), 2);
  EXPECT_EQ(painted(), before + 2);
}

// The external arena page sends the request itself and shows the spinner until the store arrives.
TEST(Stores, ArenaStoreOpensAfterTheArenaPageRequestsIt) {
  City game;
  ListEvent(game, SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE);
  WaitingConnnect_Start();
  Packet_Number(EXCHANGE_STORE_LIST_REQ, SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE);
  protocol::ProExchangeStoreList store;
  store.set_type(SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE);
  *store.add_list() = Entry(1, {{201, 5}}, 9);
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_TRUE(UI_HasPageLayer(kPage));
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));

  UI_ClosePageLayerByName(kPage);
  Event_AskAgain(SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE, {AskStore});
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "requested in the background";
}

TEST(Stores, OffersPacksToPlayersWithTooFewItems) {
  for (const bool sells : {false, true}) {
    // Declared before the game, so the tables are destroyed after it.
    Tables tables;
    City game;
    // The row fills in only the type and PayWallJump, which is 0 or 1 depending on `sells`. The
    // other columns are empty.
    tables.load(
        DataFileEventClient, zgame::enDateKeyType_oneKey,
        "Type,PayWallJump,INT_Order,INT_Order2,Event_page,Name,shortDesc,Desc,Pic,BarPic,Special_Effects,Icon_off,Item,"
        "RedDot_Prompt,Hyperlink,ItemPreview,Recycling_Tips,Icon,event_icon_display,Gift_display\n" +
            std::to_string(SOLO_EVENT_EXCHANGE) + "," + std::to_string(sells) + ",,,,,,,,,,,,,,,,,,\n");
    // The player has none of item 201, so the first entry can't be paid, and its button is useful
    // only if packs are offered. All 3 exchanges of the second entry are already done.
    Open(game, {Entry(1, {{201, 5}}, 3), Entry(2, {{201, 5}}, 3, 3)});
    EXPECT_EQ(UI_GetButton(Row(0), "Exchange").isEnabled(), sells);
    zgame::Screen_Tap(UI_GetButton(Row(0), "Exchange"));
    EXPECT_EQ(game.wasSent(IAP_LIST_REQ), sells);
    EXPECT_FALSE(UI_GetNode(Row(1), "Exchange").isVisible()) << "used up";
    EXPECT_EQ(UI_GetText(Row(1), "Left").getString(), "0");
  }
}

TEST(Stores, PreviewMarksCompletedStages) {
  Tables tables;
  City game;
  tables.load(DataFileItemExchange, zgame::enDataKeyType_text,
              "ID,NeedItem,ExchangeItem,ExchangeNum,Preview\n11,201#1,301#2,5,11#12#13\n12,201#2,301#2;302#1,5,11#12#13\n"
              "13,201#3,,5,11#12#13\n");
  // Stage 12 allows 5 exchanges. After 4 of them, only stage 11 is past. After the fifth, all
  // three rows are marked.
  for (const auto& [done, past] : {std::pair{4, "100"}, {5, "111"}}) {
    // The page is opened twice to check that the rows aren't added again. Otherwise `seen` would
    // have six characters instead of three.
    Event_OpenExchangeNextList(12, done);
    Event_OpenExchangeNextList(12, done);
    const Page page = UI_GetPageLayerByName("UI/Event_exchangeNextList");
    std::string seen;
    for (const Node& row : UI_GetListView(page, "List").getItems()) seen += UI_GetNode(row, "Past").isVisible() ? '1' : '0';
    EXPECT_EQ(seen, past);
    EXPECT_TRUE(game.tap("UI/Event_exchangeNextList", "Close"));
  }
}
