/*
 * Tests the life of pages: opening, order, hiding, animations and closing. Pages are opened by
 * name, and the tests then check which one is on top, which listeners ran and what a tap still
 * reaches. Animations advance only when the test runs the game for a given time, so states in the
 * middle of one can be checked exactly.
 */
#include "Enum/Page.h"
#include "Enum/GameState.h"
#include "Enum/Zorder.h"
#include "Scene.h"
#include "host/GameLogic.h"

using namespace zgame;

namespace {
// Counts the close sounds noted so far in the test, so later expectations include the earlier
// ones.
int CloseSounds() {
  const auto& notes = Notes();
  return static_cast<int>(std::count(notes.begin(), notes.end(), "playEffect UI_GameMenu_Cancel.ogg"));
}
// The open and close animations need a BGLayout. A page without one closes at once.
constexpr char kWithBackground[] = "layout 1 BGLayout 0,0,640,1000\n";
}  // namespace

using PageTest = Scene;

TEST_F(PageTest, OpeningAnOpenPageBringsItToTheTop) {
  // The message box stays open throughout, yet the pages opened after it still become the current
  // page.
  open("UI/box", "text 1\n", enZorderMsgBox);
  const Page first = open("UI/first", "text 1\n");
  std::string onTop;
  // The page is on top already, and setting the listener doesn't call it. It runs when the page
  // returns to the top after being covered.
  UI_SetOnTopListener(first, [&] { onTop += "first "; });
  open("UI/second", "text 1\n");
  EXPECT_TRUE(UI_IsCurPageLayerByName("UI/second"));
  EXPECT_EQ(UI_CreatePageLayerByFileName("UI/first"), first) << "an open page is not opened again";
  EXPECT_TRUE(UI_IsCurPageLayerByName("UI/first"));
  EXPECT_EQ(onTop, "first ");
  UI_ClosePageLayerByName("UI/second");
  EXPECT_EQ(onTop, "first ") << "it was on top already";
  EXPECT_TRUE(UI_HasPageVisiableByZOrder(enZorderMsgBox));
  EXPECT_FALSE(UI_HasPageVisiableByZOrder(enZorderMap));
}

TEST_F(PageTest, HiddenPageIsNeverTheTopPage) {
  int onTop = 0;
  UI_SetOnTopListener(open("UI/below", "text 1\n"), [&] { ++onTop; });
  const Page above = open("UI/above", "text 1\n");
  // Hiding the top page counts as uncovering the one below, so that page's listener runs. Showing
  // it again restores the old order.
  above.setVisible(false);
  EXPECT_TRUE(UI_IsCurPageLayerByName("UI/below"));
  EXPECT_EQ(onTop, 1);
  above.setVisible(true);
  EXPECT_TRUE(UI_IsCurPageLayerByName("UI/above"));
}

TEST_F(PageTest, OnlyTheNewestCloseListenerRunsAndOnlyOnce) {
  std::string closed;
  const Page page = open("UI/a", "text 1\n");
  UI_SetCloseListener(page, [&] { closed += "old "; });
  UI_SetCloseListener(page, [&] {
    closed += "new ";
    // A listener set during the close belongs to the page that is going away. The page opened
    // later under the same name must not inherit it.
    UI_SetCloseListener(UI_GetPageLayerByName("UI/a", false), [&] { closed += "set while closing "; });
    UI_ClosePageLayerByName("UI/a");  // a second call has no effect
  });
  UI_ClosePageLayerByName("UI/a");
  open("UI/a", "text 1\n");
  UI_ClosePageLayerByName("UI/a");
  EXPECT_EQ(closed, "new ");
}

TEST_F(PageTest, PageWithCloseAnimationIsPresentButNotOpen) {
  layout("UI/a", kWithBackground);
  const Page page = UI_CreatePageLayerByFileName("UI/a");
  bool ended = false;
  // The duration of 1 s is ignored for this action. During the animation the page no longer counts
  // as open and takes no taps, but a lookup with false still finds it.
  UI_ClosePageLayerByName("UI/a", EUICloseAction_FlyToPackage, 1, [&] { ended = true; });
  EXPECT_FALSE(UI_HasPageLayer("UI/a"));
  EXPECT_EQ(UI_GetPageLayerByName("UI/a", false), page);
  EXPECT_FALSE(Screen_Tap(UI_GetLayout(page, 1)));
  game.run(0.28);
  EXPECT_TRUE(page);
  game.run(0.02);
  EXPECT_FALSE(page) << "this close action always takes 0.3 s";
  EXPECT_TRUE(ended);

  // A page that is opened again during its close animation stays open.
  UI_CreatePageLayerByFileName("UI/a");
  // Opening the page again must cancel the pending close, or it would disappear during the second
  // that follows.
  UI_ClosePageLayerByName("UI/a", EUICloseAction_FadeOut);
  const Page again = UI_CreatePageLayerByFileName("UI/a");
  game.run(1);
  EXPECT_TRUE(again);
}

TEST_F(PageTest, PageWithoutBackgroundClosesWithoutAnimation) {
  open("UI/a", "text 1\n");
  UI_CloseCurPageLayer();
  EXPECT_FALSE(UI_GetPageLayerByName("UI/a", false));
}

TEST_F(PageTest, OpenAnimationEnlargesTheBackground) {
  layout("UI/a", kWithBackground);
  const Page page = UI_CreatePageLayerByFileName("UI/a", EUIOpenAction_Enlarge);
  const Layout background = UI_GetLayoutByName(page, "BGLayout");
  EXPECT_TRUE(page.hasSubFlag(EUIWidgetFlag_HasUIAction));
  EXPECT_EQ(background.getScale(), 0);
  // Scaled to 0, the background sits at the middle of its 640 x 1000 area, so it grows from there.
  // It ends at its own position, 0,0.
  EXPECT_EQ(background.getPosition(), (Point{320, 500}));
  game.run(0.2);
  // The background grows slightly too large within 0.2 s and then shrinks to 1. The flag is
  // already gone while it shrinks.
  EXPECT_NEAR(background.getScale(), 1.01, 1e-6);
  EXPECT_FALSE(page.hasSubFlag(EUIWidgetFlag_HasUIAction));
  game.run(0.1);
  EXPECT_EQ(background.getScale(), 1);
  EXPECT_EQ(background.getPosition(), Point());
}

TEST_F(PageTest, PageCoversTheScreenWhileItsOpenAnimationPlays) {
  int asked = 0;
  layout("UI/question", "layout 1 BGLayout 0,0,640,1136 touch\n");
  for (const int action : {EUIOpenAction_Enlarge, EUIOpenAction_MoveIn_Bottom}) {
    UI_GetButton(open("UI/below", "button 1 0,0,640,1136\n"), 1).addTouchEventListener([&] {
      ++asked;
      UI_CreatePageLayerByFileName("UI/question", action, enZorderMsgBox);
    });
    // Ten taps at intervals of 0.05 s last longer than the enlarging. The first opens the
    // question, and the others must not reach the button below, even where the background hasn't
    // arrived yet. One question for each of the two actions makes 2.
    for (int tap = 0; tap < 10; ++tap) {
      Screen_TapAt({5, 5});
      game.run(0.05);
    }
    UI_CloseAllPageLayerNoExcept();
  }
  EXPECT_EQ(asked, 2);
}

TEST_F(PageTest, ClosingALayerKeepsExceptedPages) {
  layout("UI/excepted", "text 1\n");
  // The last argument marks the page as excepted. The battle page is protected by its flag
  // instead, and the arena page by a list that can be cleared.
  UI_CreatePageLayerByFileName("UI/excepted", EUIOpenAction_None, enZorderUI, true);
  const auto reopen = [&] {
    open("UI/plain", "text 1\n");
    open("UI/battle", "text 1\n").addSubFlag(EUIWidgetFlag_NotCloseAnyWay);
    open("UI/arena", "text 1\n");
    open("UI/box", "text 1\n", enZorderMsgBox);
    UI_AddSLGFightReivewNotClosePage("UI/arena");
  };
  const auto left = [] {
    std::string names;
    for (const Page& page : CUIManger::GetInstance().GetPages()) names += page.getName().substr(3) + " ";
    return names;
  };
  reopen();
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  EXPECT_EQ(left(), "excepted battle arena box ");
  UI_ClearSLGFightReivewNotClosePageList();
  // With true, excepted pages close as well, and the cleared list no longer protects the arena.
  // The flag still does its work, and the box remains because it is in another layer.
  UI_CloseAllPageLayerByZOrder(enZorderUI, true);
  EXPECT_EQ(left(), "battle box ");
  reopen();
  UI_CloseAllPageLayerNoExcept();
  EXPECT_EQ(left(), "");
}

TEST_F(PageTest, CloseSoundIsNotPlayedForTipsOrWhileLoading) {
  open("UI/a", "text 1\n");
  open("UI/UI_Tips", "text 1\n");
  UI_ClosePageLayerByName("UI/UI_Tips");
  // Closing a page that isn't open makes no sound either.
  UI_ClosePageLayerByName("UI/closed");
  EXPECT_EQ(CloseSounds(), 0);
  UI_ClosePageLayerByName("UI/a");
  EXPECT_EQ(CloseSounds(), 1);
  open("UI/a", "text 1\n");
  CGameLogic::GetInstance().PutInState(enGameState_Loading);
  UI_ClosePageLayerByName("UI/a");
  EXPECT_EQ(CloseSounds(), 1);
}

TEST_F(PageTest, PagesCanHidePagesBelowAndTheMainMenuBar) {
  const Page menu = open("UI/ui_mainmenubar", "button 1\n", enZorderMainMenuBar);
  const Page below = open("UI/below", "button 1\n");
  Page above = open("UI/above", "text 1\n");
  EXPECT_TRUE(Screen_Tap(UI_GetButton(below, 1)));
  // This flag hides the page below but spares the menu bar, which has a flag of its own. Both come
  // back when the page that carries the flags closes, without a call to show them.
  above.addSubFlag(EUIWidgetFlag_HideUnderPage);
  EXPECT_FALSE(below.isShown());
  EXPECT_FALSE(Screen_Tap(UI_GetButton(below, 1)));
  EXPECT_TRUE(menu.isShown());
  above.addSubFlag(EUIWidgetFlag_NeedHideMainMenuBar);
  EXPECT_FALSE(menu.isShown());
  UI_ClosePageLayerByName("UI/above");
  EXPECT_TRUE(below.isShown());
  EXPECT_TRUE(menu.isShown());
}
