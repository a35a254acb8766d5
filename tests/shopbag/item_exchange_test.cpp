/*
 * Tests two dialogs that exchange an owned item for one of several rewards offered by the server.
 * The game asks for the choices, the server's answer fills the page, and a confirmed choice goes
 * back in a request of the same type. Exchange holds what both dialogs share, while Gift and
 * Universal add the page name and the tags of the list and the text field. Universal opens its
 * dialog in the constructor; with Gift, a test opens it and delivers the choices itself.
 */
#include "shopbag/ItemExchange.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "protobuf/event3.pb.h"
#include "support/City.h"

using zgame::Screen_Slide;
using zgame::Screen_Tap;
using zgame::Screen_Type;

namespace {
constexpr int kItem = 101, kReward = 102;

// Builds the server's answer. Choice i has the index i and gives i + 1 rewards, so three choices
// give 1, 2 and 3.
protocol::ItemExchange Choices(int operation, int count) {
  protocol::ItemExchange answer;
  answer.set_optype(operation);
  answer.set_itemid(kItem);
  for (int i = 0; i < count; ++i) {
    protocol::ItemExchangeNode& choice = *answer.add_nodes();
    choice.set_index(i);
    protocol::ProItemInfo& item = *choice.add_itemsget();
    item.set_id(kReward);  // all choices give the same item in different amounts
    item.set_amount(i + 1);
  }
  return answer;
}

struct Exchange : City {
  // The amount is set before a dialog opens, because the dialog takes its highest count from it.
  Exchange(const char* name, int64_t owned) : pageName(name) { GetAccountData().UpdateProItemData(kItem, owned); }
  // The page is looked up by name at each call, so the result is empty once the dialog has closed.
  Page page() { return UI_GetPageLayerByName(pageName); }
  Button button(int tag) { return UI_GetButton(page(), tag); }
  Node row(int index) { return UI_GetListView(page(), list).getItem(index); }
  std::string count() { return UI_GetTextField(page(), field).getString(); }
  protocol::ItemExchange request() { return sent<protocol::ItemExchange>(ITEM_EXCHANGE_REQ); }
  const char* pageName;
  // Tags of the list and of the text field. The derived constructors set them, and row and count
  // rely on them.
  int list = 0, field = 0;
};
struct Gift : Exchange {
  explicit Gift(int64_t owned) : Exchange("UI/Event_CustomizeGift_pop_Old", owned) { list = 1541, field = 1731; }
};
struct Universal : Exchange {
  explicit Universal(int64_t owned) : Exchange("UI/Event_UniversalExchange", owned) {
    list = 188, field = 29;
    CommUIFunc_CommonUniversalExchange(kItem);
    deliver(ITEM_EXCHANGE_ACK, Choices(1, 3));
  }
  bool choose(int index) { return Screen_Tap(UI_GetButton(row(index), 3)); }
};
}  // namespace

TEST(GiftDialog, ExchangesChosenCountForSelectedItem) {
  Gift game(5);
  CommUIFunc_CommonGiftExchange(kItem);
  EXPECT_EQ(game.request().optype(), TYPE_PULL_OPTIONAL);
  game.deliver(ITEM_EXCHANGE_ACK, Choices(TYPE_PULL_OPTIONAL, 9));
  // A row has four cells with the tags 1 to 4. Nine choices fill two rows and the first cell of a
  // third, so its second cell is hidden.
  EXPECT_EQ(UI_GetListView(game.page(), game.list).getItemsCount(), 3);
  EXPECT_FALSE(UI_GetNode(game.row(2), 2).isVisible());

  // The request for the choices has the same number as an exchange, so it must be forgotten before
  // wasSent can tell anything.
  game.forgetSent();
  EXPECT_TRUE(Screen_Tap(game.button(648)));
  EXPECT_FALSE(game.wasSent(ITEM_EXCHANGE_REQ)) << "nothing chosen";

  // The count starts at 1, and six taps would make it 7, but the player owns 5.
  for (int i = 0; i < 6; ++i) Screen_Tap(game.button(1736));
  EXPECT_EQ(game.count(), "5");
  // The lowest position of the slider still means one item. The next tap makes it 2, the count in
  // the request below.
  Screen_Slide(UI_GetSlider(game.page(), 1727), 0);
  EXPECT_EQ(game.count(), "1");
  Screen_Tap(game.button(1736));
  EXPECT_TRUE(Screen_Tap(UI_GetButton(UI_GetNode(game.row(1), 2), 100)));
  EXPECT_FALSE(UI_GetNode(UI_GetNode(game.row(0), 1), 3).isVisible());
  Screen_Tap(game.button(648));
  EXPECT_EQ(game.request().optype(), TYPE_OPTIONAL_ITEM);
  // Second row, second cell: 4 + 1 = 5, counted from 0.
  EXPECT_EQ(game.request().index(), 5);
  EXPECT_EQ(game.request().itemcnt(), 2);
  EXPECT_FALSE(game.page());
}

// The server may use the same number for two choices.
TEST(GiftDialog, MarksOnlyTheTappedChoice) {
  Gift game(1);
  CommUIFunc_CommonGiftExchange(kItem);
  protocol::ItemExchange choices = Choices(TYPE_PULL_OPTIONAL, 2);
  // With equal numbers, the mark has to follow the tapped cell and not the index of the choice.
  for (protocol::ItemExchangeNode& choice : *choices.mutable_nodes()) choice.set_index(5);
  game.deliver(ITEM_EXCHANGE_ACK, choices);
  for (const int touched : {2, 1}) {
    EXPECT_TRUE(Screen_Tap(UI_GetButton(UI_GetNode(game.row(0), touched), "Choose")));
    for (const int cell : {1, 2}) EXPECT_EQ(UI_GetNode(UI_GetNode(game.row(0), cell), "Mark").isVisible(), cell == touched);
    UI_ClosePageLayerByName("UI/item_info");
  }
}

TEST(UniversalExchange, CountIsLimitedToOwnedItems) {
  Universal game(12);
  ASSERT_TRUE(game.page());
  EXPECT_FALSE(Screen_Tap(game.button(274))) << "nothing chosen";
  EXPECT_TRUE(game.choose(2));
  EXPECT_EQ(game.count(), "1");
  // A number above the 12 owned items is lowered to 12, and a text without digits counts as 0.
  for (const auto& [typed, count] : {std::pair{"999", "12"}, {"letters", "0"}, {"7", "7"}}) {
    Screen_Type(UI_GetTextField(game.page(), 29), typed);
    EXPECT_EQ(game.count(), count);
  }
  EXPECT_TRUE(Screen_Tap(game.button(274)));
  EXPECT_EQ(game.request().itemcnt(), 7);
  EXPECT_EQ(game.request().index(), 2);

  game.deliver(ITEM_EXCHANGE_ACK, protocol::ItemExchange());
  GetAccountData().UpdateProItemData(kItem, 0);
  // The notification has no body here. It just tells the open page to read the account data again,
  // so the amount has to be set before it.
  game.deliver(ITEM_UPDATE_NTF);  // arrives after the response
  EXPECT_EQ(game.count(), "0");
  for (int button : {386, 389, 274}) EXPECT_FALSE(game.button(button).isEnabled()) << button;
}

TEST(UniversalExchange, LateResponseOpensNothing) {
  for (const int operation : {1, int{TYPE_PULL_OPTIONAL}}) {
    Universal game(12);
    // The player has left the dialog before the answer arrives. Neither kind of answer may open a
    // page then.
    UI_CloseAllPageLayerByZOrder();
    game.deliver(ITEM_EXCHANGE_ACK, Choices(operation, 3));
    EXPECT_FALSE(GetCurPageLayer());
  }
}

TEST(UniversalExchange, WithoutTheItemNothingCanBeExchanged) {
  Universal game(0);
  game.choose(0);
  EXPECT_EQ(game.count(), "0");
  EXPECT_FALSE(Screen_Tap(game.button(274)));
}

TEST(UniversalExchange, ChoicesForAnEarlierItemOpenNothing) {
  // This test uses a plain Game, because Universal would already deliver an answer for the first
  // item.
  Game game;
  CommUIFunc_CommonUniversalExchange(kItem);
  CommUIFunc_CommonUniversalExchange(kReward);
  // The answer names item 101, but the last request was for 102, so it opens no dialog. It still
  // has to end the waiting page.
  game.deliver(ITEM_EXCHANGE_ACK, Choices(1, 3));
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Event_UniversalExchange"));
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Waiting_connect")) << "the response for the second item may never arrive";
}
