/*
 * Tests the shop of a ship in the dock, from the arrival of its goods to the purchase or its
 * departure. Dock is a city with 500 diamonds and 500 food; arrive delivers the goods, and buy
 * taps the first row of the open tab. A purchase with diamonds goes through a question first, so
 * the tests let a second pass before they answer it and then look for the request.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/UIManager.h"
#include "core/Time.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "shopbag/Shop.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/dock_shop", kQuestion[] = "UI/ui_messageBox";

struct Dock : City {
  Dock() : City({{MainCity_Type_Senate, 5}, {MainCity_Type_Dock, 1}}) {
    // With 500 of both resources, a price of 500 can just be paid and 501 can't.
    own(RES_DIAMOND, 500);
    own(RES_FOOD, 500);
  }
  // Delivers a ship with one item on each tab. Its next goods arrive in `seconds`.
  void arrive(double seconds, int cost, int costType = RES_DIAMOND) {
    protocol::DockInfo ship;
    // Server time is in milliseconds: 81 seconds become 81,000.
    ship.set_freshtime(GetCurrServerTime() + static_cast<int64_t>(seconds * 1000));
    ship.set_discountfreshtime(ship.freshtime());
    // Both tabs get goods with the same ID, so the ID alone doesn't tell which tab they belong to.
    for (auto* goods : {ship.add_items(), ship.add_discountitems()}) {
      goods->set_id(3);
      goods->mutable_item()->set_id(301);
      goods->set_costtype(costType);
      goods->set_cost(cost);
      goods->set_status(DOCK_NORMAL);
    }
    deliver(DOCK_NTF, ship);
  }
  static bool buy() {
    return zgame::Screen_Tap(UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kPage), "Goods").getItem(0), "Buy"));
  }
};
}  // namespace

TEST(DockShop, SellsOnlyTheConfirmedGoods) {
  Dock game;
  game.arrive(1000, 40);
  Shop_Open();
  EXPECT_TRUE(Dock::buy());
  game.run(1);
  game.arrive(1000, 400);  // other goods with the same ID, at a higher price
  // The question was asked for a price of 40, so the answer must not buy the goods for 400. After
  // a new question, 400 is accepted.
  EXPECT_TRUE(game.tap(kQuestion, "Right"));
  EXPECT_FALSE(game.wasSent(DOCK_BUY_ITEM_REQ));
  game.run(1);
  EXPECT_TRUE(Dock::buy());
  game.run(1);
  EXPECT_TRUE(game.tap(kQuestion, "Right"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(DOCK_BUY_ITEM_REQ).id(), 3);
}

TEST(DockShop, SellsUntilTheShipLeavesIfThePlayerCanPay) {
  const struct {
    int resource, cost, secondsLeft;
    bool sells;
  } cases[] = {{RES_FOOD, 500, 81, true},
               {RES_FOOD, 501, 81, false},
               {RES_FOOD, 500, 80, false},
               {RES_DIAMOND, 500, 1000, true},
               {RES_DIAMOND, 501, 1000, false}};
  for (const auto& [resource, cost, secondsLeft, sells] : cases) {
    // A new game for each case, so that a request from an earlier case isn't found by wasSent.
    Dock game;
    game.arrive(secondsLeft, cost, resource);
    Shop_Open();
    Dock::buy();
    game.run(1);
    game.tap(kQuestion, "Right");  // purchases with diamonds need a confirmation
    EXPECT_EQ(game.wasSent(DOCK_BUY_ITEM_REQ), sells) << cost << " of " << resource << ", " << secondsLeft << " s";
  }
}

TEST(DockShop, ShowsThePurchaseOnce) {
  Dock game;
  game.arrive(1000, 5, RES_FOOD);
  Shop_Open();
  EXPECT_TRUE(Dock::buy());
  protocol::SingleInt32 bought;
  bought.set_id(3);
  // The same response comes twice, and just the first one may show the reward. The loop waits
  // until the reward is gone, or the second pass would see the first one.
  for (const bool first : {true, false}) {
    game.deliver(DOCK_BUY_ITEM_ACK, bought);
    const auto isShown = [] { return UI_HasPageLayer("UI/UI_Reward_Item_Show"); };
    EXPECT_EQ(game.until(isShown, 3), first);
    EXPECT_TRUE(game.until(std::not_fn(isShown), 10));
  }
}

TEST(DockShop, ClosesWhenTheShipLeaves) {
  Dock game;
  game.arrive(81, 5, RES_FOOD);
  Shop_Open();
  const ListView goods = UI_GetListView(UI_GetPageLayerByName(kPage), "Goods");
  EXPECT_EQ(goods.getItemsCount(), 1);
  // Three seconds later 78 are left, which is below the limit of 80, so the open page must empty
  // its list.
  game.run(3);
  EXPECT_EQ(goods.getItemsCount(), 0);
  EXPECT_FALSE(DackShop_CheckNeedSaleNotice());
}

TEST(DockShop, SpecialOffersNeedAPackPurchase) {
  Dock game;
  game.arrive(1000, 5, RES_FOOD);
  EXPECT_TRUE(DackShop_CheckNeedSaleNotice());
  Shop_Open();
  // Opening the shop counts as having seen the offers, so the notice disappears.
  EXPECT_FALSE(DackShop_CheckNeedSaleNotice());
  EXPECT_TRUE(game.tap(kPage, "Tab1"));
  EXPECT_TRUE(Dock::buy());
  EXPECT_FALSE(game.wasSent(DOCK_DISCOUNT_BUY_ITEM_REQ));
  EXPECT_TRUE(UI_HasPageLayer(kQuestion));
}
