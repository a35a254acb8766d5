/*
 * Plays through the bag, its count dialog and the item shop by tapping buttons, then checks the
 * texts on the pages and the requests that were sent. Bag is a city whose helpers set the owned
 * items and find rows and buttons on the open page. Items are put directly into the account data,
 * so a test runs frames where an open page has to notice the change. The recipient passed when a
 * page is opened decides whether an item is used or given away.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/Time.h"
#include "host/Screen.h"
#include "host/calls.h"
#include "protobuf/event.pb.h"
#include "protobuf/item.pb.h"
#include "shopbag/Gifts.h"
#include "shopbag/UseItem.h"
#include "support/City.h"
#include "support/Tables.h"

namespace {
constexpr char kBag[] = "UI/ui_bag", kHowMany[] = "UI/ui_bag_buy";
constexpr int kSackOfFood = 201, kChest = 1003, kHunterSpear = 402, kAmbrosia = 4151, kMove = 108;

struct Bag : City {
  Bag() : City({{MainCity_Type_Senate, 5}}) {}
  // The amount is the new total and isn't added to the old one: 4 chests after a larger number
  // means that the player owns 4.
  void have(int item, int64_t amount) { GetAccountData().UpdateProItemData(item, amount); }
  // The page is looked up at each call, so the helpers also work after the bag was closed and
  // opened again.
  static ListView rows() { return UI_GetListView(UI_GetPageLayerByName(kBag), "Items"); }
  static bool use(int item) { return zgame::Screen_Tap(UI_GetButton(ShopBag_GetPanelByItem(item), "Use")); }
};
const Recipient kFriend{.userID = 7, .name = "Kora"};
}  // namespace

TEST(ShopBag, ShowsTwentyItemsAtATime) {
  Bag game;
  ShopBag_Open();
  // Twenty items and one more row, at index 20, that holds the "More" button.
  ASSERT_EQ(Bag::rows().getItemsCount(), 21);
  Bag::rows().jumpToBottom();
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(Bag::rows().getItem(20), "More")));
  EXPECT_GT(Bag::rows().getItemsCount(), 21);
}

TEST(ShopBag, UpdatesItemsAndMarksTabsWithNewOnes) {
  Bag game;
  // An empty recipient means that the player uses the items. Without any items, the page shows its
  // "Empty" node.
  ShopBag_Open({}, kBagItems);
  EXPECT_TRUE(UI_GetNode(UI_GetPageLayerByName(kBag), "Empty").isVisible());
  game.have(kSackOfFood, 3);
  game.frames();
  const Node tab = UI_GetNode(UI_GetPageLayerByName(kBag), "Tab2");
  EXPECT_TRUE(UI_GetNode(tab, "Red").isVisible());
  EXPECT_TRUE(game.tap(kBag, "Tab2"));
  EXPECT_FALSE(UI_GetNode(tab, "Red").isVisible());
  EXPECT_EQ(UI_GetText(Bag::rows().getItem(0), "Owned").getString(), "3");
  // Leaving the tab must not bring the mark back, although the item is still there.
  EXPECT_TRUE(game.tap(kBag, "Tab1"));
  EXPECT_FALSE(UI_GetNode(tab, "Red").isVisible()) << "the player has seen the item";
}

TEST(ShopBag, MenuBarMarksItemsReceivedBeforeItOpened) {
  Bag game;
  game.have(kSackOfFood, 3);
  game.frames();
  for (const auto enter : {gamestate_maincitystate_Enter, gamestate_worldmapstate_Enter}) {
    // The bar is closed first, so that entering the state builds a new one. That bar wasn't there
    // when the item arrived and has to find the mark by itself.
    UI_ClosePageLayerByName("UI/ui_mainmenubar");
    enter();
    EXPECT_TRUE(UI_GetNode(UI_GetNode(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kBag), "Red").isVisible());
  }
}

// When the player opens the bag again to use items, it must not give them to the last recipient.
TEST(ShopBag, GivesItemsOnlyToTheRecipientItWasOpenedFor) {
  Bag game;
  game.have(kSackOfFood, 3);
  game.have(kMove, 1);
  ShopBag_Open(kFriend, kBagItems);
  EXPECT_EQ(Bag::rows().getItemsCount(), 0) << "a relocation item can't be given";
  EXPECT_TRUE(game.tap(kBag, "Tab2"));
  EXPECT_TRUE(Bag::use(kSackOfFood));
  // The dialog starts with one sack, so one tap on "Plus" makes it two.
  EXPECT_TRUE(game.tap(kHowMany, "Plus"));
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kHowMany), "Value").getString(), "2,000") << "two sacks with 1,000 food each";
  EXPECT_TRUE(game.tap(kHowMany, "Ok"));
  const auto gift = game.sent<protocol::DonateItemInfo>(DONATE_ITEM_REQ);
  EXPECT_EQ(gift.dstid(), kFriend.userID);
  EXPECT_EQ(gift.item().amount(), 2);
  EXPECT_EQ(gift.flag(), SEND_GIFT_FLAG_BAG);
  EXPECT_TRUE(game.tap(kBag, "Back"));

  ShopBag_Open({}, kBagItems);
  EXPECT_TRUE(game.tap(kBag, "Tab2"));
  EXPECT_TRUE(Bag::use(kSackOfFood));
  EXPECT_TRUE(game.tap(kHowMany, "Ok"));
  // The count includes the gift from the first half of the test, so 1 means that the second "Ok"
  // sent no further gift.
  EXPECT_EQ(game.count(DONATE_ITEM_REQ), 1);
  EXPECT_EQ(game.sent<protocol::UseItemInfo>(USE_ITEM_REQ).itemid(), kSackOfFood);
}

// External pages read the rows of the bag and refresh single ones.
TEST(ShopBag, UsedUpItemKeepsItsRowWithoutUseButton) {
  Bag game;
  game.have(kSackOfFood, 3);
  ShopBag_Open({}, kBagItems);
  EXPECT_TRUE(game.tap(kBag, "Tab2"));
  // Panels are counted from 1, rows of the list from 0.
  EXPECT_EQ(ShopBag_GetPanel(1), Bag::rows().getItem(0));
  ASSERT_EQ(Bag::rows().getItemsCount(), 1);
  // No frame runs before the refresh, so the row is still the one that was built for three sacks.
  game.have(kSackOfFood, 0);
  ShopBag_PanelRefresh(2, kSackOfFood);
  EXPECT_FALSE(UI_GetNode(Bag::rows().getItem(0), "Use").isVisible());
}

TEST(ShopBag, AsksBeforeARelocation) {
  Bag game;
  Click_Use(kMove);
  // A message box needs a moment to appear, so its absence means something only after this second.
  game.run(1);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_messageBox")) << "the player doesn't have the item";
  game.have(kMove, 1);
  Click_Use(kMove);
  // Nothing may be sent before the player confirms.
  EXPECT_FALSE(game.wasSent(USE_ITEM_REQ));
  game.run(1);
  EXPECT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  EXPECT_EQ(game.sent<protocol::UseItemInfo>(USE_ITEM_REQ).itemcnt(), 1);
}

TEST(ShopBag, LimitsTheCountToWhatIsUseful) {
  struct Case {
    int item;
    int64_t owned;
    // The count that the dialog starts with, and the highest one that the slider allows.
    int first, most;
  };
  Bag game;
  game.own(RES_REBEL_POINT, 30);  // of 100; one spear gives 50
  const int chests = ShopBag_GetBoxBatchUseMaxLimit();
  // Food stops at 5000 although 6000 are owned. Chests start at their maximum, which is the
  // smaller of the owned number and the limit from the table. Spears stop at what the points can
  // take: 70 are missing, and one spear gives 50, so two are useful and the other 23 are not.
  for (const Case& test : {Case{kSackOfFood, 6000, 1, 5000}, Case{kChest, chests + 5, chests, chests}, Case{kChest, 4, 4, 4},
                           Case{kHunterSpear, 25, 1, 2}}) {
    game.have(test.item, test.owned);
    ShopBag_BuyOrUseMoreOpen(test.item, false);
    const Slider slider = UI_GetSlider(UI_GetPageLayerByName(kHowMany), "Slider");
    EXPECT_EQ(slider.getPercent(), test.first) << test.item;
    EXPECT_EQ(slider.getMaxPercent(), test.most) << test.item;
    UI_ClosePageLayerByName(kHowMany);
  }
  // The 25 spears from the loop above are still owned, so the points alone reduce the count to 0.
  // With 300 of 100 points the difference is negative, and the count must still be 0.
  for (const int points : {100, 300}) {
    game.own(RES_REBEL_POINT, points);
    ShopBag_BuyOrUseMoreOpen(kHunterSpear, false);
    EXPECT_FALSE(game.tap(kHowMany, "Ok")) << "the player already has all spear points";
    EXPECT_EQ(UI_GetTextField(UI_GetPageLayerByName(kHowMany), "Field").getString(), "0") << points;
  }
}

TEST(ShopBag, TableLimitsChestsOpenedAtOnce) {
  Bag game;
  Tables tables;
  // A missing row and the value -1 both lead to the default of 10, but 0 is a real limit and must
  // not be replaced by it.
  for (const auto& [rows, limit] : {std::pair{"", 10}, {"Chest_Stack_Use_MAX,-1,\n", 10}, {"Chest_Stack_Use_MAX,0,\n", 0}}) {
    tables.load(DataFileGdConst, zgame::enDataKeyType_text, std::string("Name,INT_value,StrValue\n") + rows);
    EXPECT_EQ(ShopBag_GetBoxBatchUseMaxLimit(), limit) << rows;
  }
}

TEST(ShopBag, SellsNoAmbrosiaWithoutKilledSoldiers) {
  Bag game;
  // With `true` the dialog is for buying. Here the purchase is refused with a tip before the
  // dialog opens.
  ShopBag_BuyOrUseMoreOpen(kAmbrosia, true);
  EXPECT_FALSE(UI_HasPageLayer(kHowMany));
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}

TEST(ShopBag, PricesAreFourCharactersWide) {
  // Spaces on the left fill the price up to four characters, and a price of zero or less gives an
  // empty text.
  const std::pair<int, const char*> cases[] = {{-5, ""}, {0, ""}, {7, "   7"}, {42, "  42"}, {999, " 999"}};
  for (const auto& [price, text] : cases) EXPECT_EQ(ShopBag_PriceStr(price), text);
}

// The discount event ends while the dialog is open.
TEST(ShopBag, AsksAgainIfThePriceHasRisen) {
  Bag game;
  protocol::EventListInfo events;
  protocol::SimpleEventInfo& event = *events.add_events();
  event.set_type(SOLO_EVENT_DIAMONDS_CONSUMPTION);
  event.set_begintime(GetCurrServerTime());
  // Server time is in milliseconds, so the event lasts five seconds. Its discount lowers the price
  // of 250 to 225.
  event.set_lasttime(5000);
  game.deliver(EVENT_LIST_NTF, events);
  ShopBag_BuyOrUseMoreOpen(kChest, true);
  const auto price = [] { return UI_GetText(UI_GetPageLayerByName(kHowMany), "Price").getString(); };
  EXPECT_EQ(price(), " 225");
  ShopBag_BuyOrUseMoreOpen(kChest, true, kFriend);
  EXPECT_EQ(price(), " 250") << "the discount doesn't apply to gifts";
  ShopBag_BuyOrUseMoreOpen(kChest, true);
  // Six seconds pass, so the event is over, while the dialog still shows the old price.
  game.run(6);
  // The first tap just updates the price. The second one buys, because the player has now seen the
  // 250.
  EXPECT_TRUE(game.tap(kHowMany, "Get"));
  EXPECT_FALSE(game.wasSent(BUY_ITEM_REQ));
  EXPECT_EQ(price(), " 250");
  EXPECT_TRUE(game.tap(kHowMany, "Get"));
  EXPECT_TRUE(game.wasSent(BUY_ITEM_REQ));
}
