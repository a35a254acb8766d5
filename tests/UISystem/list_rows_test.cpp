/*
 * Asks which rows of a list are fully in view, and on which side the others lie. The result
 * converts to true for a visible row and otherwise names the side.
 */
#include "UISystem/ListRows.h"
#include "host/Widget.h"
#include "support/Game.h"

TEST(ListRows, FindsTheRowsInView) {
  Game game;
  zgame::ListView list = zgame::ListView::create();
  list.setContentSize(100, 200);
  for (int i = 0; i < 5; ++i) {
    zgame::Layout row = zgame::Layout::create();
    row.setContentSize(100, 80);
    list.pushBackCustomItem(row);
  }
  list.refreshView();
  const auto view = [&](int index) { return Util_CheckItemIsInListVisibleView(list, index); };
  EXPECT_TRUE(view(0));
  EXPECT_TRUE(view(1));
  // Rows are 80 high in a view of 200, so this one spans 160 to 240.
  EXPECT_EQ(view(2).side, ENUM_LIST_ITEM_ON_BOT);  // partly visible
  EXPECT_EQ(view(4).side, ENUM_LIST_ITEM_ON_BOT);
  list.jumpToBottom();
  EXPECT_EQ(view(0).side, ENUM_LIST_ITEM_ON_TOP);
  EXPECT_TRUE(view(4));
  // Indexes outside the list count as not visible.
  EXPECT_FALSE(view(-1));
  EXPECT_FALSE(view(5));

  // Three heights of 200.0 / 3 may not add up to exactly 200, so the comparison must tolerate
  // rounding.
  for (const zgame::Node& row : list.getItems()) row.setContentSize(100, 200.0 / 3);
  list.jumpToTop();
  EXPECT_TRUE(view(2)) << "the row ends exactly at the edge of the list";
}
