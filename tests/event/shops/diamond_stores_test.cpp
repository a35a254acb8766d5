/*
 * Checks the stores where events sell items for diamonds: which rows can be bought, how many items
 * a purchase sends, and what happens if diamonds are missing. Rows delivers a store, opens its
 * page and returns the rows in the order of the offers, so a test can address an offer by its
 * index. The last test covers the way into the shop through the event center.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Olympus/GodLordSkills.h"
#include "UISystem/UI.h"
#include "event/EventPage.h"
#include "host/Screen.h"
#include "protobuf/event.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"
#include "support/Events.h"

namespace {
// Dialogs ignore taps during their opening animation.
bool Press(Game& game, Control button) {
  game.run(1);
  return game.tap("UI/ui_messageBox", button);
}
// A limit of zero stands for none. The resource can be changed to make an offer that diamonds
// can't buy.
struct Offer {
  int price, limit = 0, resource = RES_DIAMOND;
};
// Finds the page through the kind of the event, so the same helper serves stores with different
// layouts.
std::vector<Node> Shown(int type) {
  return UI_GetListView(UI_GetPageLayerByName(Event_KindOf(type).page), "List").getItems();
}
// Opens the store of an event, and returns its rows.
std::vector<Node> Rows(Game& game, int type, const std::vector<Offer>& offers) {
  protocol::ProExchangeStoreList store;
  store.set_type(type);
  for (const Offer& offer : offers) {
    protocol::ExchangeDetail& entry = *store.add_list();
    entry.set_exchangeid(store.list_size());
    entry.set_exchangelimit(offer.limit);
    entry.add_itemsget()->set_id(301);
    entry.add_resreq()->set_type(offer.resource);
    entry.mutable_resreq(0)->set_amount(offer.price);
  }
  game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  EventPage_Open(type);
  return Shown(type);
}
}  // namespace

TEST(DiamondStores, OnlyAffordableItemsCanBeBought) {
  City game;
  game.own(RES_DIAMOND, 100);
  const std::vector<Node> rows = Rows(game, SOLO_EVENT_EXCHANGE_1, {{100}, {101}, {0}, {40}, {5, 1, RES_FOOD}});
  std::string live;
  for (const Node& row : rows) live += UI_GetButton(row, "Buy").isEnabled() ? '1' : '0';
  EXPECT_EQ(live, "10010") << "100 diamonds buy prices up to 100; items without a price in diamonds aren't for sale";
  // 100 diamonds pay for one item at 100, so the request is sent at once with a count of 1. At a
  // price of 40 they pay for two, and the player is asked for the amount first.
  zgame::Screen_Tap(UI_GetNode(rows[0], "Buy"));
  EXPECT_EQ(game.sent<protocol::BatchExchange>(EXCHANGE_STORE_NEW_REQ).cnt(), 1);
  game.deliver(EXCHANGE_STORE_ACK, protocol::ItemExchangeInfo());
  zgame::Screen_Tap(UI_GetNode(rows[3], "Buy"));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_bag_buy"));
}

TEST(DiamondStores, TheGodLordsShopOffersDiamondsIfTheyAreMissing) {
  City game;
  game.own(RES_DIAMOND, 100);
  // The first offer costs one diamond more than the player has. The second could be bought twice,
  // by its price and by its limit, yet a tap must send a count of 1.
  const std::vector<Node> rows = Rows(game, SOLO_EVENT_GOD_SKILL_SHOP, {{101, 3}, {50, 3}});
  zgame::Screen_Tap(UI_GetNode(rows[0], "Exchange"));
  EXPECT_FALSE(game.wasSent(EXCHANGE_STORE_NEW_REQ));
  EXPECT_TRUE(Press(game, "Right"));
  EXPECT_TRUE(game.wasSent(IAP_LIST_REQ));
  // The answer opens the diamond store above the shop. The loop below closes pages until the shop
  // is in front again, and the rows are then looked up anew.
  game.deliver(IAP_LIST_RSP, protocol::IAPListInfo());
  while (!UI_IsCurPageLayerByName("UI/Event_Peakwar_Shop")) UI_CloseCurPageLayer(zgame::kAtOnce);
  zgame::Screen_Tap(UI_GetNode(Shown(SOLO_EVENT_GOD_SKILL_SHOP)[1], "Exchange"));
  EXPECT_EQ(game.sent<protocol::BatchExchange>(EXCHANGE_STORE_NEW_REQ).cnt(), 1) << "only one is bought at a time";
}

// If the player opens the shop before the list of events has arrived, the event center opens first. It must close with the
// shop.
TEST(DiamondStores, TheGodLordsShopClosesWithTheEventListBehindIt) {
  for (const bool asked : {false, true}) {
    City game;
    // Notes that the player wants this shop. Without it, the arrival of the event must not request
    // the store, which is all that the first round checks.
    if (asked) GODLORD_ID.Ask();
    Event_Open();
    ListEvent(game, SOLO_EVENT_GOD_SKILL_SHOP);
    EXPECT_EQ(game.wasSent(EXCHANGE_STORE_LIST_REQ), asked);
    if (!asked) continue;
    EXPECT_TRUE(UI_HasPageLayer("UI/Event_all"));
    protocol::ProExchangeStoreList store;
    store.set_type(SOLO_EVENT_GOD_SKILL_SHOP);
    game.deliver(EXCHANGE_STORE_LIST_ACK, store);
    EXPECT_TRUE(game.tap("UI/Event_Peakwar_Shop", "Close"));
    EXPECT_FALSE(UI_HasPageLayer("UI/Event_all"));
  }
}
