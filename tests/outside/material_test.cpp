/*
 * Checks the pages that offer items for a scarce resource, where one button per row either uses an
 * owned item or buys it. Each test sets up the account in a city, opens a page, taps or reads that
 * button and compares the request sent or the price shown. Answers from the server are delivered
 * by the test.
 */
#include "outside/Material.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/ShopPrice.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/event.pb.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Material_List";
// With wood as the resource, the sack is in row 0 and the cart in row 1.
constexpr int kSackOfWood = 202, kCartOfWood = 212;
enum { kAmount = 21 };

// Works for the page of a resource and for that of a single item, since both are found under the
// same layer name.
Button Get(int row) { return UI_GetButton(UI_GetListView(UI_GetPageLayerByName(kPage), "Items").getItem(row), "Get"); }
}  // namespace

TEST(Material, UsesOwnedItemsBeforeBuying) {
  City game;
  game.own(RES_DIAMOND, 1000);
  GetAccountData().UpdateProItemData(kSackOfWood, 2);
  Material_List_OpenPage(RES_WOOD);
  EXPECT_TRUE(zgame::Screen_Tap(Get(0)));
  EXPECT_EQ(game.sent<protocol::UseItemInfo>(USE_ITEM_REQ).itemid(), kSackOfWood);

  protocol::UseItemInfo used;
  game.deliver(USE_ITEM_ACK, used);
  // The player owns no cart, so the same button now leads to a purchase.
  EXPECT_TRUE(zgame::Screen_Tap(Get(1)));
  EXPECT_FALSE(game.wasSent(BUY_ITEM_REQ));  // the player has to confirm the price first
  game.run(1);
  EXPECT_TRUE(game.tap("UI/ui_messageBoxRadioButton", 1487));
  EXPECT_EQ(game.sent<protocol::BuyItemInfo>(BUY_ITEM_REQ).itemid(), kCartOfWood);
}

TEST(Material, ItemsRestoreActionAndSpearPoints) {
  City game;
  // The first pair names its type, from which the type of the whole list is deduced.
  for (const auto& [resource, item] : {std::pair{RES_ACTION, 401}, {RES_REBEL_POINT, 402}}) {
    // One item is owned, so the tap uses it and asks for no price.
    GetAccountData().UpdateProItemData(item, 1);
    Material_List_OpenPage(resource);
    EXPECT_TRUE(zgame::Screen_Tap(Get(0)));
    EXPECT_EQ(game.sent<protocol::UseItemInfo>(USE_ITEM_REQ).itemid(), item);
    game.deliver(USE_ITEM_ACK, protocol::UseItemInfo());
  }
}

TEST(Material, DiscountIsOnlyForItemsThatGoIntoTheBag) {
  City game;
  protocol::EventListInfo events;
  protocol::SimpleEventInfo& sale = *events.add_events();
  sale.set_type(SOLO_EVENT_DIAMONDS_CONSUMPTION);
  // The sale begins now and is therefore running when the pages open.
  sale.set_begintime(zgame::ServerTime());
  sale.set_lasttime(60'000);
  game.deliver(EVENT_LIST_NTF, events);
  const int price = CommUIFunc_GetShopPrice(kSackOfWood);
  Material_List_OpenPage(RES_WOOD);
  // The list of a resource shows the full price even during the sale.
  EXPECT_EQ(UI_GetText(Get(0), "Price").getString(), std::to_string(price));
  Material_Single_OpenPage(kSackOfWood);
  // A tenth is taken off in whole numbers, rounded down: a price of 105 would become 945 / 10 =
  // 94.
  EXPECT_EQ(UI_GetText(Get(0), "Price").getString(), std::to_string(price * 9 / 10));
}

TEST(Material, ShowsATextWhenNothingIsForSale) {
  City game;
  Material_List_OpenPage(RES_GOD_BLOOD);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kPage), "None").isVisible());
}
