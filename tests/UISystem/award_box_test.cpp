/*
 * Opens the boxes that show items and checks their size, their cells and the ways to close them.
 * Items go in as id and count pairs, are laid out four to a row in a list, and the tests read the
 * cells back by row index and by tag, counted from 1. Closing matters as much as showing, because
 * a box that stays open blocks the next one, and closing the opened-box page also empties the
 * shared list of lottery rewards.
 */
#include "UISystem/AwardBox.h"

#include "Enum/Item.h"
#include "Halidom/Lottery.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UIManager.h"
#include "core/Text.h"
#include "host/Screen.h"
#include "outside/Frames.h"
#include "outside/SigninBox.h"
#include "support/City.h"

namespace {
enum { kPanel = 152 };
constexpr int kUnknown = 999999;

// Converts the point at half the frame's own height to world coordinates, so frames of different
// heights can be compared wherever they sit in their parent.
double MiddleOfFrame(const Page& page) {
  const Node frame = UI_GetNode(page, "Back");
  return frame.convertToWorldSpace({0, frame.getContentSize().height / 2}).y;
}
}  // namespace

TEST(AwardBox, FrameGrowsWithItsRowsAndStaysCentered) {
  City game;
  double middle = 0;
  // The frame is 150 high without rows and gains 150 for each started row of four: 5 items need 2
  // rows, so 150 + 2 * 150 = 450.
  for (const auto& [items, height] : std::map<int, double>{{0, 150}, {4, 300}, {5, 450}, {9, 600}}) {
    Util_OpenAwardBox(ItemList(items, {201, 1}), 10);
    const Page page = UI_GetPageLayerByName("UI/Event_chest");
    EXPECT_EQ(UI_GetNode(page, "Back").getContentSize().height, height);
    // There is nothing to compare with in the first round, where middle is still 0.
    if (middle) EXPECT_NEAR(MiddleOfFrame(page), middle, 1e-9);
    middle = MiddleOfFrame(page);
    // A tap near the corner of the screen, off the frame, closes the box. The next round depends
    // on this, since opening does nothing while a box is open.
    EXPECT_TRUE(zgame::Screen_TapAt({5, 5}));
    EXPECT_FALSE(UI_GetPageLayerByName("UI/Event_chest"));
  }
}

TEST(AwardBox, UnknownItemsLeaveEmptyCellsAndOfferAnUpdateOnce) {
  City game;
  Util_OpenAwardBox({{201, 3}, {kUnknown, 1}, {kUnknown, 1}}, 99);
  Util_OpenAwardBox({}, 1);  // does nothing while a box is open
  const Page page = UI_GetPageLayerByName("UI/Event_chest");
  const ListView list = UI_GetListView(page, "List");
  ASSERT_EQ(list.getItemsCount(), 1);
  // The third cell belongs to the second unknown item and stays visible, while the fourth has no
  // item at all and is hidden.
  EXPECT_TRUE(list.getItem(0).getChildByTag(3).isVisible());
  EXPECT_FALSE(list.getItem(0).getChildByTag(4).isVisible());
  EXPECT_TRUE(UI_GetPageLayerByName("UI/ui_messageBox"));
}

TEST(AwardBox, ClosingTheOpenedBoxResetsTheTreasureLottery) {
  City game;
  const ItemList won{{201, 3}, {kUnknown, 1}, {202, 1}, {203, 1}, {204, 1}};
  m_HalidomLotteryRewardList = {won};
  Util_OpenBoxShowItem(won);
  EXPECT_TRUE(UI_GetPageLayerByName("UI/ui_messageBox")) << "no update offered for the unknown item";
  MessageBox_ClearMessageBoxData();
  const Page page = UI_GetPageLayerByName("UI/ui_bag_usemoreboxs");
  EXPECT_EQ(UI_GetListView(page, "List").getItemsCount(), 2);
  // Five entries fill one row of four and one cell of the next. Item 204 is found there only
  // because the unknown item keeps its own cell; without it, four items would fit in one row.
  const Node last = UI_GetListView(page, "List").getItem(1).getChildByTag(1);
  EXPECT_EQ(UI_GetText(last, "Name").getString(), GetGameTextChar("LC_STORE_ITM_204_T"));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, "Close")));
  EXPECT_TRUE(m_HalidomLotteryRewardList.empty());
  // Closing with the button emptied the list, so it is filled again to check the back key
  // separately.
  m_HalidomLotteryRewardList = {won};
  Util_OpenBoxShowItem(won);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(m_HalidomLotteryRewardList.empty());

  m_TableHalidomItems = {7};
  m_TableHalidomPriceItems = {201};
  m_HalidomLotteryRewardList = {won};
  Util_OpenBoxShowItem(won);  // the treasure lottery shows fragments on its own page
  EXPECT_FALSE(UI_GetPageLayerByName("UI/ui_bag_usemoreboxs"));
}

TEST(Preview, ShowsSignInBoxesAndPortraitFrames) {
  City game;
  SigninBox_OpenPreviewPage({{1, 201, 5, false}, {2, 202, 6, false}}, 108);
  const Page box = UI_GetPageLayerByName("UI/Event_chest");
  EXPECT_EQ(UI_GetText(box, "Title").getString(), GetGameTextChar("LC_STORE_ITM_108_T"));
  // Two sign-in boxes fill the cells with tags 1 and 2, so the cell with tag 3 must be hidden.
  EXPECT_TRUE(UI_GetListView(box, "List").getItem(0).getChildByTag(2).isVisible());
  EXPECT_FALSE(UI_GetListView(box, "List").getItem(0).getChildByTag(3).isVisible());

  Rename_OpenFrameByType({2, false}, G_ENUM_ICON_FRAME);
  const Page frame = UI_GetPageLayerByName("UI/Frame_Preview");
  EXPECT_EQ(UI_GetImageView(frame, 20).getTexture(), "ui_frame_2.png");
  EXPECT_FALSE(UI_GetNode(frame, 21).isVisible());
}

TEST(AwardBox, ClosesWithOneTapWhileItemInfoIsOpen) {
  City game;
  ASSERT_TRUE(Event_OpenAwardBoxByID({{201, 3}, {202, 1}}, "title", "text"));
  const Page page = UI_GetPageLayerByName("UI/Event_chest");
  const Node cell = UI_GetListView(UI_GetNode(page, "Panel"), "List").getItem(0).getChildByTag(1);
  ASSERT_TRUE(zgame::Screen_Tap(cell));
  game.run(1);
  ASSERT_TRUE(UI_HasPageLayer("UI/item_info"));
  EXPECT_TRUE(zgame::Screen_CanTap(UI_GetButton(page, "Close")));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, "Close")));
  game.run(1);
  // The page handle itself turns false once the page is closed, so no second lookup by name is
  // needed.
  EXPECT_FALSE(page);
}
