/*
 * Checks that pages repaint when their data changes and keep nothing stale: change handlers tied
 * to a page, period timers with an end callback, and rows that outlive their page. The tests open
 * the same page by its file name in a fresh Game. Delivered messages and simulated time then drive
 * it.
 */
#include "Enum/Cmd.h"
#include "UISystem/Changed.h"
#include "UISystem/KeptRows.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "protobuf/item.pb.h"
#include "support/Game.h"

namespace {
constexpr char kPage[] = "UI/ui_SpeedUpList";
}

TEST(Repaint, RefreshesAPageAtEachChangeUntilItCloses) {
  Game game;
  int painted = 0;
  // Registers twice for the same page. One delivery must still paint once, so the second
  // registration has to replace the first.
  for (int i = 0; i < 2; ++i) Items_Changed.on(UI_CreatePageLayerByFileName(kPage), [&] { ++painted; });
  game.deliver(ITEM_UPDATE_NTF, protocol::UserItems());
  EXPECT_EQ(painted, 1);
  UI_ClosePageLayerByName(kPage);
  game.deliver(ITEM_UPDATE_NTF, protocol::UserItems());
  EXPECT_EQ(painted, 1);
}

// If the callback requests new data, the response refreshes the page. This must not become an endless loop.
TEST(Repaint, EndedPeriodDoesNotRunItsCallback) {
  Game game;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  int ended = 0;
  const int64_t now = GetCurrServerTime();
  EXPECT_TRUE(UI_ShowPeriod(page, now, now + 2000, "", [&] { ++ended; }));
  game.run(3);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(UI_ShowPeriod(page, now, now + 2000, "", [&] { ++ended; }));
  game.run(3);
  EXPECT_EQ(ended, 1);
}

TEST(Repaint, ReopenedPageHasNoOldRows) {
  Game game;
  for (int i = 0; i < 2; ++i) {
    // The second pass opens the page while the first one is still open. A leftover row would make
    // the count 2.
    const Page page = UI_OpenAnew(kPage);
    UI_GetListView(page, "Items").pushBackCustomItem(UI_GetCloneLayout(UI_GetLayout(page, "Item")));
  }
  EXPECT_EQ(UI_GetListView(UI_GetPageLayerByName(kPage), "Items").getItemsCount(), 1);
}

TEST(Repaint, KeptRowSurvivesItsPageAndCanBeReset) {
  Game game;
  KeptRows rows(kPage, "Item");
  const Page page = UI_CreatePageLayerByFileName(kPage);
  const Layout row = rows.At(1);
  Write(row, "ItemName", "old");
  UI_GetListView(page, "Items").pushBackCustomItem(row);
  EXPECT_FALSE(rows.Free() == row);
  UI_ClosePageLayerByName(kPage);
  // Same returns the row with its old text, while At prepares it for new contents.
  EXPECT_EQ(UI_GetText(rows.Same(1), "ItemName").getString(), "old");
  const Layout clean = rows.At(1);
  ASSERT_TRUE(clean);
  EXPECT_NE(UI_GetText(clean, "ItemName").getString(), "old");
}
