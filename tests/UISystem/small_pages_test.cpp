/*
 * Tests several small pages and one geometry helper: the contents of a chest, a page that asks for
 * a count, the red packet, the description page and the control point of a curve. The page tests
 * open a page through its function and read its widgets back, in part after simulated taps, typing
 * or waiting. The tests of the quantity page first load an item table with a single row, from
 * which the page can take its item.
 */
#include "Constellation/ConstellationChest.h"
#include "UISystem/Curve.h"
#include "UISystem/Description.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/RedPacket.h"
#include "UISystem/UIManager.h"
#include "host/Screen.h"
#include "host/WidgetData.h"
#include "protobuf/gear3.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

TEST(ConstellationChest, GroupsEqualConstellationsInRowsOfFour) {
  Game game;
  google::protobuf::RepeatedPtrField<protocol::StarEquip> constellations;
  // Constellations are equal if both ID and level match. The first two become one cell with x2,
  // while ID 1 with level 1 gets its own. Six constellations thus make five groups, which need two
  // rows.
  for (const auto& [id, level] : {std::pair{1, 0}, {1, 0}, {1, 1}, {2, 0}, {3, 0}, {4, 0}}) {
    protocol::StarEquip& constellation = *constellations.Add();
    constellation.set_id(id);
    constellation.set_level(level);
  }
  Util_StarAwardBoxGettedShow(constellations);
  const ListView list = UI_GetListView(UI_GetPageLayerByName("UI/ui_bag_usemoreboxs"), 1640);
  ASSERT_EQ(list.getItems().size(), 2u);
  std::string amounts;
  for (const Node& row : list.getItems()) {
    // The second row has three cells without a group. They must be hidden, or their texts would be
    // added here.
    for (int cell = 1; cell <= 4; ++cell)
      if (const Node at = UI_GetNode(row, cell); at.isVisible()) amounts += UI_GetTextBMFont(at, 4).getString() + " ";
  }
  EXPECT_EQ(amounts, "x2 x1 x1 x1 x1 ");
}

TEST(QuantityPage, ReturnsTheCountThatItShows) {
  Game game;
  Tables tables;
  tables.items("ID,STR_LC_T,STR_PIC\n5,Shield,a.png\n");
  int chosen = 0;
  Util_ExchangeMoreOpen(5, 5, [&](int count) { chosen = count; });
  const Page page = UI_GetPageLayerByName("UI/ui_bag_buy");
  const EditBox field = UI_GetTextField(page, 29);
  // Typed counts are forced into the range from 1 to 5: 9 becomes 5, while 0 and a letter become
  // 1. The last input leaves 3 as the start for the buttons below.
  for (const auto& [typed, count] : {std::pair{"9", "5"}, {"0", "1"}, {"x", "1"}, {"3", "3"}}) {
    EXPECT_TRUE(zgame::Screen_Type(field, typed));
    EXPECT_EQ(field.getString(), count) << typed;
  }
  // Three taps would lead from 3 to 6, but the count stops at 5. The button still accepts the tap
  // at the limit. One tap on the other button then gives the 4 that is confirmed.
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 153)));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 155)));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 274)));
  EXPECT_EQ(chosen, 4);
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_bag_buy"));
}

// The page can be opened again while it is still open.
TEST(QuantityPage, ReopeningItLeaksNoWidgets) {
  Game game;
  Tables tables;
  tables.items("ID,STR_LC_T,STR_PIC\n5,Shield,a.png\n");
  // Opens the page the given number of times but closes it once, then returns the number of
  // widgets that are left. Widgets lost at each reopening would make the result grow with the
  // number of times.
  const auto ask = [](int times) {
    for (; times > 0; --times) Util_ExchangeMoreOpen(5, 5, [](int) {});
    UI_ClosePageLayerByName("UI/ui_bag_buy");
    return zgame::WidgetCount();
  };
  // Serves as the baseline: widgets that are created once and then kept are part of both counts.
  const size_t once = ask(1);
  EXPECT_EQ(ask(5), once);
}

// The page of the packet covers the screen and has no close button.
TEST(RedPacket, ClosesAfterItsContentsAndWhenEmpty) {
  Game game;
  const auto isOpen = [] { return UI_HasPageLayer("UI/UI_Reward_RedBag_Show"); };
  for (const ItemList& items : {ItemList{{5, 2}}, ItemList{}}) {
    Util_ShowRedBagOpen({.items = items});
    ASSERT_TRUE(isOpen());
    // The item pop-up must appear only for the packet with contents. For the empty one, the wait
    // runs out and returns false, and the packet must close nevertheless.
    EXPECT_EQ(game.until([] { return UI_HasPageLayer("UI/UI_Reward_Item_Show"); }, 10), !items.empty());
    EXPECT_TRUE(game.until([&] { return !isOpen(); }, 10));
  }

  int ended = 0;  // the callback also runs if another pop-up replaces the contents
  Util_ShowRedBagOpen({.items = {{5, 2}}, .background = false, .end = [&] { ++ended; }});
  game.until([] { return UI_HasPageLayer("UI/UI_Reward_Item_Show"); }, 10);
  // Takes over the page on which the contents are shown. The packet has to close and run its
  // callback at once, since no time passes before the checks.
  RewardShowManager_ShowItemReward({{6, 1}});
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(ended, 1);

  // Both packets show their contents on the same page. The item ID in the user data of the first
  // panel tells whose contents are visible.
  const auto shows = [](int item) {
    return UI_GetNode(UI_GetPageLayerByName("UI/UI_Reward_Item_Show"), "Panel1").getIntUserData() == item;
  };
  for (const int item : {7, 8}) {  // the next packet arrives shortly before the contents of the last one disappear
    Util_ShowRedBagOpen({.items = {{item, 1}}});
    EXPECT_TRUE(game.until([&] { return shows(item); }, 5)) << item;
    game.run(0.8);
  }
}

TEST(Description, ListFitsTheWholeText) {
  // With kind 0 the entry lays out the text itself, with kind 5 a rich text inside it does. Both
  // ways must give the entry its full height.
  for (const int kind : {0, 5}) {
    Game game;
    Util_ShowDescription("", "text");
    EXPECT_FALSE(UI_HasPageLayer("UI/simple_info"));
    Util_ShowDescription("Rules", "first", kind);
    // The page is still open with the first text, which must be replaced: the list may hold only
    // one entry. 400 letters without a space have to wrap, so the text becomes higher than 100.
    Util_ShowDescription("Rules", std::string(400, 'x') + "\n", kind);
    const Page page = UI_GetPageLayerByName("UI/simple_info");
    const ListView list = UI_GetListView(page, 10);
    ASSERT_EQ(list.getItemsCount(), 1);
    const Text text(list.getItem(0));
    const Size laidOut = kind == 0 ? text.GetTextRealSize() : RichText(text.getChildren().at(0)).GetTextRealSize();
    EXPECT_EQ(text.getContentSize().height, laidOut.height + 10);
    EXPECT_GT(laidOut.height, 100);
    // The rich text must start at the origin of its entry. With an offset it would stick out of
    // the height that was measured for it.
    for (const Node& rich : text.getChildren()) EXPECT_EQ(rich.convertToWorldSpace({}), text.convertToWorldSpace({}));
    EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 258)));
    EXPECT_FALSE(page);
  }
}

TEST(Curve, BendsTowardsItsDirection) {
  struct {
    int direction;
    // Each expected point lies 5 away from the middle of the line. With the end (0, 10) the middle
    // is (0, 5): 90 moves it to (5, 5) and 270 to (-5, 5). On the diagonal, the step is 3.54 along
    // each axis, so (5, 5) becomes (8.54, 1.46) for 135.
    zgame::Point end, expected;
  } const cases[] = {{0, {0, 10}, {0, 10}},        {90, {0, 10}, {5, 5}},         {270, {0, 10}, {-5, 5}},
                     {45, {10, 10}, {1.46, 8.54}}, {135, {10, 10}, {8.54, 1.46}}, {45, {10, 0}, {5, 5}}};
  for (const auto& [direction, end, expected] : cases) {
    const zgame::Point point = Util_GetBezierCtrlPoint({0, 0}, end, 5, direction);
    EXPECT_NEAR(point.x, expected.x, 0.01) << direction;
    EXPECT_NEAR(point.y, expected.y, 0.01) << direction;
  }
}
