/*
 * Tests simulated input on pages that are described in short texts, where indentation puts a
 * control inside the one above it. The Screen functions return whether the input reached a
 * control, and the listeners append to touches. Comparing that string at the end shows which
 * listeners ran, in which order and how often. The cases cover hidden, disabled, covered and
 * scrolled controls, and listeners that change their own page.
 */
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "Scene.h"

using namespace zgame;

struct TouchTest : Scene {
  // The listener reads the tag when the button is touched, not when it is added. A test can
  // therefore change the tag later.
  Button button(const Page& page, int tag) {
    Button button = UI_GetButton(page, tag);
    button.addTouchEventListener([this](Button touched) { touches += std::to_string(touched.getTag()) + " "; });
    return button;
  }
  std::string touches;
};

TEST_F(TouchTest, ReachVisibleEnabledControlsOnly) {
  // The page is 640 wide, so button 3, which starts at 640, lies just outside it. Button 6 is
  // visible but disabled.
  const Page page = open("UI/a",
                         "layout 1 0,0,640,1136\n"
                         "  button 2 100,100,50,50\n"
                         "  button 3 640,0,50,50\n"
                         "  button 4 300,300,50,50\n"
                         "    text 5 \"caption\"\n"
                         "  button 6 300,500,50,50 disabled\n");
  for (const int tag : {2, 3, 4, 6}) button(page, tag);
  EXPECT_TRUE(Screen_Tap(UI_GetButton(page, 2)));
  EXPECT_FALSE(Screen_Tap(UI_GetButton(page, 3))) << "off the screen";
  EXPECT_TRUE(Screen_Tap(UI_GetText(page, 5))) << "a caption is tapped with its button";
  EXPECT_FALSE(Screen_Tap(UI_GetButton(page, 6)));
  // Hiding the layout must also stop touches on the buttons inside it.
  UI_GetLayout(page, 1).setVisible(false);
  EXPECT_FALSE(Screen_Tap(UI_GetButton(page, 2)));
  UI_GetLayout(page, 1).setVisible(true);
  Screen_SetSingleTouchEnabled(false);
  EXPECT_FALSE(Screen_Tap(UI_GetButton(page, 2)));
  EXPECT_EQ(touches, "2 4 ");
}

TEST_F(TouchTest, StopAtACoveringControlThatSwallowsThem) {
  const Page page = open("UI/a", "button 1 0,0,640,1136\n");
  button(page, 1);
  // The second page opens above the first and covers it completely. Its layout stops a tap only
  // while it is both enabled for touches and swallows them, so each of the two settings is
  // switched off in turn.
  const Page above = open("UI/mask", "layout 2 0,0,640,1136 touch\n", enZorderMsgBox);
  EXPECT_FALSE(Screen_Tap(UI_GetButton(page, 1)));
  UI_GetLayout(above, 2).setSwallowTouches(false);
  EXPECT_TRUE(Screen_Tap(UI_GetButton(page, 1)));
  UI_GetLayout(above, 2).setSwallowTouches(true);
  UI_GetLayout(above, 2).setTouchEnabled(false);
  EXPECT_TRUE(Screen_Tap(UI_GetButton(page, 1)));
  EXPECT_EQ(touches, "1 1 ");
}

TEST_F(TouchTest, ScrollToRowsOutsideTheVisiblePartOfTheList) {
  // Layout 2 is a hidden pattern for the rows. Three rows of 100 fill the list's height of 300,
  // and button 4 lies over a part of it.
  const Page page = open("UI/a", "list 1 0,0,640,300\nlayout 2 0,0,640,100 hidden\n  button 3\nbutton 4 0,0,640,120\n");
  ListView list = UI_GetListView(page, 1);
  for (int i = 0; i < 20; ++i) {
    const Layout row = UI_GetCloneLayout(UI_GetLayout(page, 2));
    // The copied buttons would all have tag 3. The row number tells them apart in touches.
    button(Page(row), 3).setTag(i);
    list.pushBackCustomItem(row);
  }
  EXPECT_TRUE(Screen_Tap(list.getItem(2).getChildren()[0])) << "the button covers the row until the list scrolls";
  EXPECT_TRUE(Screen_Tap(list.getItem(15).getChildren()[0]));
  list.setDirection(ScrollDirection::None);
  // The list has been scrolled to row 15 and can't move back, so row 0 stays out of reach.
  EXPECT_FALSE(Screen_Tap(list.getItem(0).getChildren()[0])) << "a list without a direction can't be scrolled";
  EXPECT_EQ(touches, "2 15 ");
}

TEST_F(TouchTest, HandlerMayReplaceItselfAndCloseItsPage) {
  const Page page = open("UI/a", "button 1\nbutton 2\n");
  // The listener replaces itself while it runs and then still uses word. It must stay alive until
  // it returns; the 100 characters make an early release easier to notice, as so long a text
  // normally has its own memory.
  UI_GetButton(page, 1).addTouchEventListener([this, word = std::string(100, 'x')](Button self) {
    self.addTouchEventListener([this] {
      // Closes the page that holds the button being tapped. The listener must still be able to
      // finish, and page becomes false.
      UI_ClosePageLayerByName("UI/a");
      touches += "closed ";
    });
    touches += std::to_string(word.size()) + " ";
  });
  EXPECT_TRUE(Screen_Tap(UI_GetButton(page, 1)));
  EXPECT_TRUE(Screen_Tap(UI_GetButton(page, 1)));
  EXPECT_FALSE(page);
  EXPECT_EQ(touches, "100 closed ");
}

TEST_F(TouchTest, InputControlsReportTheirNewValues) {
  const Page page = open("UI/a", "edit 1\nslider 2 max=5\ncheckbox 3\nlist 4 0,0,100,100\n");
  EditBox box = UI_GetTextField(page, 1);
  box.setNumeric(true);
  box.setMaxLength(3);
  box.addReturnListener([&](EditBox self) { touches += self.getString() + " "; });
  // Letters are dropped and the digits end at the maximum length: "a12b345" becomes 12345 and then
  // 123.
  EXPECT_TRUE(Screen_Type(box, "a12b345"));
  UI_GetSlider(page, 2).addEventListener([&](Slider self) { touches += std::to_string(self.getPercent()) + " "; });
  // 9 is more than the slider's maximum, so the listener gets 5.
  EXPECT_TRUE(Screen_Slide(UI_GetSlider(page, 2), 9));
  UI_GetCheckBox(page, 3).addEventListener([&](CheckBox self) { touches += self.isSelected() ? "on " : "off "; });
  EXPECT_TRUE(Screen_Tap(UI_GetCheckBox(page, 3)));
  bool bottom = false;
  // Collects with |=, so that another event after the bounce can't reset the result.
  UI_GetListView(page, 4).addEventListener([&](ScrollView, int event) { bottom |= event == UISCROLLVIEW_BOUNCE_BOTTOM; });
  EXPECT_TRUE(Screen_Scroll(UI_GetListView(page, 4), 100));
  EXPECT_TRUE(bottom);
  EXPECT_EQ(touches, "123 5 on ");
}

TEST_F(TouchTest, SwipeReportsWhereItBeganAndEnded) {
  const Page page = open("UI/a", "button 1\n");
  double way = 0;
  UI_GetButton(page, 1).addTouchEventListener(
      [&](Button self) { way = self.getTouchEndPosition().x - self.getTouchBeganPosition().x; });
  EXPECT_TRUE(Screen_Swipe(UI_GetButton(page, 1), {-80, 0}));
  EXPECT_EQ(way, -80);
  // The plain tap must overwrite the -80 of the swipe with 0, which shows that both positions are
  // set anew for each touch.
  EXPECT_TRUE(Screen_Tap(UI_GetButton(page, 1)));
  EXPECT_EQ(way, 0);
}

TEST_F(TouchTest, TappedLinkReportsItsParameter) {
  const Page page = open("UI/a", "richtext 1\n");
  RichText text(UI_GetNode(page, 1));
  // The braces hold the link's parameter, and the text after them is what the player sees and
  // taps. The "see " before them isn't part of the link.
  text.pushBackElement({.text = "see HTML{1##120#340}the tile"});
  // Without a listener the tap on the link has no effect and returns false.
  EXPECT_FALSE(Screen_TapLink(text, "the tile"));
  text.addLinkListener([&](const std::string& link) { touches += link; });
  EXPECT_FALSE(Screen_TapLink(text, "see "));
  EXPECT_TRUE(Screen_TapLink(text, "the tile"));
  EXPECT_EQ(touches, "1##120#340");
}
