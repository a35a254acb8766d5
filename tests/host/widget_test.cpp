/*
 * Checks the host's widgets through their handles: how long they live, how they are cloned, and
 * how lists, rich texts and bars behave. Pages are built from short descriptions, in which
 * indentation puts a control below another and the number is the tag that the UI_Get functions
 * look for. A handle keeps a widget without parent alive, but becomes empty when the widget's page
 * closes, unless the widget was retained. The list tests compare world positions, because these
 * include the scrolling.
 */
#include "Scene.h"
#include "host/ListContents.h"
#include "host/WidgetData.h"

using namespace zgame;

using WidgetTest = Scene;

TEST_F(WidgetTest, EmptyHandlesReturnDefaultsAndIgnoreChanges) {
  Text text;
  text.setString("lost");
  text.setPosition(3, 4);
  text.setTag(3);
  EXPECT_EQ(text.getString(), "");
  EXPECT_EQ(text.getPosition(), Point());
  EXPECT_FALSE(text.isVisible());
  EXPECT_FALSE(text.getParent());
  EXPECT_FALSE(text.clone());
  EXPECT_FALSE(Screen_Tap(text));
  EXPECT_EQ(UI_GetText(text, 3).getString(), "");  // no fault, because there is no page
}

TEST_F(WidgetTest, HandlesBecomeEmptyWhenTheirPageCloses) {
  const Page page = open("UI/a", "layout 1\n  text 2 \"hello\"\n");
  const Text text = UI_GetText(page, 2);
  // Closing the page ends the widgets on it, but retain() exempts this one. Its child survives
  // below it.
  Node pooled = Node::create(), child = Node::create();
  pooled.retain();
  pooled.addChild(child);
  Node(UI_GetLayout(page, 1)).addChild(pooled);
  EXPECT_EQ(text.getString(), "hello");
  UI_ClosePageLayerByName("UI/a");
  EXPECT_FALSE(page);
  EXPECT_FALSE(text);
  EXPECT_EQ(text.getString(), "");
  EXPECT_TRUE(pooled) << "a retained widget still exists after its page has closed";
  EXPECT_FALSE(pooled.getParent());
  EXPECT_TRUE(child);
}

TEST_F(WidgetTest, WidgetWithoutParentExistsWhileAHandleRefersToIt) {
  Node row = Node::create();
  Node name = Text::create();
  row.addChild(name);
  // This drops the last handle to the row. The child stays because of the handle in name, and
  // merely loses its parent.
  row = {};
  EXPECT_TRUE(name);
  EXPECT_FALSE(name.getParent());

  Node parent = Node::create(), child = Node::create();
  parent.addChild(child);
  child.addChild(parent);  // no effect: a widget can't be below itself
  EXPECT_FALSE(parent.getParent());
}

TEST_F(WidgetTest, RemovedWidgetClosesAlthoughItsHandlerRefersToIt) {
  const Page page = open("UI/a", "list 1\nlayout 2\n  button 3\n");
  const ListView list = UI_GetListView(page, 1);
  const size_t before = WidgetCount();
  // Each pass adds one row to a list that the previous pass has emptied, so index 0 is the new
  // row.
  const std::function<void(const Node&)> ways[] = {
      [&](const Node&) { list.removeAllItems(); }, [&](const Node&) { list.removeItem(0); },
      [](const Node& row) { row.removeFromParent(); }, [&](const Node& row) { list.removeChildByTag(row.getTag()); }};
  for (const auto& remove : ways) {
    Node row = UI_AddRow(list, UI_GetNode(page, 2));
    const Node button = UI_GetNode(row, 3);
    // The handler holds a handle to the row, and the row holds the button with this handler.
    // Counting references alone would keep such a ring alive, so removal itself must end both
    // widgets.
    button.addTouchEventListener([=] { row.setVisible(false); });
    remove(row);
    EXPECT_FALSE(row || button);
  }
  EXPECT_EQ(WidgetCount(), before);
}

TEST_F(WidgetTest, ClonesHaveTheirOwnControlsAndTheSameHandlers) {
  int tapped = 0;
  const Page page = open("UI/a", "layout 1 Row hidden\n  button 2 \"template\" data=7\n");
  const Layout original = UI_GetLayout(page, 1);
  // The handler gets the button that was tapped. It reads 7 from the clone's button below, so the
  // user data must be copied along with the handler.
  Button(UI_GetButton(original, 2)).addTouchEventListener([&](Button button) { tapped = button.getIntUserData(); });
  Layout copy = UI_GetCloneLayout(original);
  UI_GetButton(copy, 2).setTitleText("copy");
  EXPECT_EQ(UI_GetButton(original, 2).getTitleText(), "template");
  EXPECT_TRUE(copy.isVisible());
  EXPECT_FALSE(original.isVisible());
  EXPECT_FALSE(copy.getParent());
  Node(page).addChild(copy);
  EXPECT_TRUE(Screen_Tap(UI_GetButton(copy, 2)));
  EXPECT_EQ(tapped, 7) << "handlers are copied too";
}

TEST_F(WidgetTest, ListsArrangeTheirRowsFromTopToBottom) {
  const Page page = open("UI/a", "list 1 0,0,100,100 margin=10\n");
  ListView list = UI_GetListView(page, 1);
  for (int i = 0; i < 4; ++i) {
    Layout row = Layout::create();
    row.setContentSize(100, 50);
    row.setTag(i);
    list.pushBackCustomItem(row);
  }
  // Four rows of 50 and three margins of 10 make 230. Positions count upwards from the bottom, so
  // the first row lies at 230 - 50 = 180. In the view of 100, its lower edge is at 100 - 50 = 50.
  EXPECT_EQ(list.getInnerContainerSize(), (Size{100, 230}));
  EXPECT_EQ(list.getItem(0).getPositionY(), 180);
  EXPECT_EQ(list.getItem(0).getWorldPosition().y, 50) << "the list starts at its top";
  list.jumpToBottom();
  EXPECT_EQ(list.getItem(3).getWorldPosition().y, 0);

  list.removeItem(1);
  Layout first = Layout::create();
  first.setContentSize(100, 20);
  list.insertCustomItem(first, 0);
  EXPECT_EQ(list.getIndex(first), 0);
  EXPECT_EQ(list.getItem(1).getTag(), 0);
  EXPECT_EQ(list.getItem(2).getTag(), 2);
  // The rows are now 20, 50, 50 and 50 high, with three margins of 10: 170 + 30 = 200.
  EXPECT_EQ(list.getInnerContainerSize().height, 200);
  EXPECT_FALSE(list.getItem(4));
  EXPECT_FALSE(list.getItem(-1));
}

TEST_F(WidgetTest, RefreshedListKeepsItsScrollPosition) {
  ListView list = UI_GetListView(open("UI/a", "list 1 0,0,100,100\n"), 1);
  const auto refill = [&](std::vector<int> ids) {
    list.removeAllItems();
    for (const int id : ids) {
      Layout row = Layout::create();
      row.setContentSize(100, 50);
      row.setIntUserData(id);
      list.pushBackCustomItem(row);
    }
  };
  // The end isn't included, and the ids count down if it is the smaller one: ids(1, 20) gives 1 to
  // 19, ids(20, 0) gives 20 to 1.
  const auto ids = [](int from, int to) {
    std::vector<int> all;
    for (int id = from; id != to; id += from < to ? 1 : -1) all.push_back(id);
    return all;
  };
  std::vector<int> oneLess = ids(1, 20);
  std::erase(oneLess, 9);
  const struct {
    const char* change;
    std::vector<int> rows;
    int read;
  } cases[] = {{"no change", ids(1, 20), 9},        {"new rows above", ids(-4, 20), 9},  {"new rows below", ids(1, 60), 9},
               {"the row is removed", oneLess, 10}, {"another tab", ids(100, 120), 100}, {"another order", ids(20, 0), 20}};
  for (const auto& test : cases) {
    refill(ids(1, 20));
    list.scrollToShow(list.getItem(8));
    const double height = list.getItem(8).getWorldPosition().y;
    // The second round refills the list again after the game has run for a moment. The position
    // must hold then too, not only after the first refill.
    for (int time = 0; time < 2; ++time, game.run(0.1)) {
      refill(test.rows);
      const auto rows = list.getItems();
      const auto read = std::ranges::find(rows, test.read, &Node::getIntUserData);
      // A row with an id below 20 must be where row 9 was; if row 9 is gone, row 10 takes its
      // place. Ids 100 and 20 belong to lists that start again at the top, where the first row has
      // y = 100 - 50 = 50.
      EXPECT_NEAR(read->getWorldPosition().y, test.read < 20 ? height : 50, 0.01) << test.change;
    }
  }
  // Rows that are inserted above or below the visible ones don't move them either.
  refill(ids(1, 20));
  list.scrollToShow(list.getItem(8));
  const Node read = list.getItem(8);
  const double height = read.getWorldPosition().y;
  // The two rows at index 0 add 140 above the row being read, which the scroll position must make
  // up for. Index 20 is below that row, which has moved from index 8 to 10.
  for (const int place : {0, 0, 20}) {
    Layout row = Layout::create();
    row.setContentSize(100, 70);
    list.insertCustomItem(row, place);
  }
  EXPECT_NEAR(read.getWorldPosition().y, height, 0.01);
}

// Without SetContents, the list compares the names that its rows show. Texts such as "20.0K/3000" aren't names.
TEST_F(WidgetTest, ListWithOtherContentsStartsAtTheTop) {
  ListView list = UI_GetListView(open("UI/a", "list 1 0,0,100,100\n"), 1);
  const auto refill = [&](const std::vector<int>& which, std::string_view text) {
    // Contents that were set once aren't taken away again, and all cases share one list. The cases
    // without contents must therefore come first.
    if (!which.empty()) SetContents(list, which);
    list.removeAllItems();
    for (int i = 0; i < 20; ++i) {
      Text row = Text::create();
      row.setContentSize(100, 50);
      row.setString(text);
      list.pushBackCustomItem(row);
    }
    game.frames(2);
  };
  // A refill keeps the 80 percent if the contents are the same, and goes back to 0 if they differ.
  // Contents that were set count more than names: with {1, 2} both times, the position stays
  // although Ajax becomes Hector.
  const struct {
    std::vector<int> before, after;
    std::string_view textBefore, textAfter;
    double percent;
  } cases[] = {{{}, {}, "20.0K/3000", "3000/3000", 80},
               {{}, {}, "Ajax", "Hector", 0},
               {{1, 2}, {1, 2}, "Ajax", "Hector", 80},
               {{1, 2}, {1, 3}, "", "", 0}};
  for (const auto& test : cases) {
    refill(test.before, test.textBefore);
    list.jumpToPercentVertical(80);
    refill(test.after, test.textAfter);
    EXPECT_NEAR(list.getPercentVertical(), test.percent, 0.01) << test.textAfter;
  }
}

TEST_F(WidgetTest, ChildrenAreSortedByZOrder) {
  Node parent = Node::create();
  // Lower z values come first, and equal ones keep the order in which they were added: -1 (tag 3),
  // 0 (tags 1 and 4), 5 (tag 2).
  for (const auto& [tag, z] : {std::pair(1, 0), {2, 5}, {3, -1}, {4, 0}}) {
    Node child = Node::create();
    parent.addChild(child, z, tag);
  }
  std::string order;
  for (const Node& child : parent.getChildren()) order += std::to_string(child.getTag());
  EXPECT_EQ(order, "3142");
}

TEST_F(WidgetTest, RichTextsParseMarkupTagsAndMeasureThemselves) {
  RichText text = RichText::create();
  text.setContentSize(100, 0);
  // This gives four elements: "ab", the red "red" whose color ends at the slash, the icon, and the
  // linked "go\nend" in the base color again. The icon adds nothing to the string.
  text.pushBackElement({.text = "ab//[{255, 0,0}]red/ICON{a.png#32#30}HTML{go#1}go\nend", .color = {1, 2, 3}, .size = 20});
  EXPECT_EQ(text.getString(), "abredgo\nend");
  const auto& elements = text.getElements();
  ASSERT_EQ(elements.size(), 4u);
  EXPECT_EQ(elements[1].color, (Color{255, 0, 0}));
  EXPECT_EQ(elements[2].image, "a.png");
  EXPECT_EQ(elements[3].link, "go#1");
  EXPECT_EQ(elements[3].color, (Color{1, 2, 3}));
  // The five letters (50), the image (32) and the "g" (10) fit into the first line, but the "o" doesn't.
  EXPECT_EQ(text.GetTextRealSize(), (Size{92, 70}));

  text.removeAllElements();
  text.pushBackElement({.text = "1/2 } //"});
  EXPECT_EQ(text.getString(), "1/2 } //") << "text that isn't a markup tag stays unchanged";
}

// Markup tags without an end must not slow down the parser.
TEST_F(WidgetTest, UnclosedMarkupTagsDoNotSlowDownParsing) {
  std::string words;
  while (words.size() < 2 << 20) words += "ICON{ HTML{//[{";
  // With "}" at the very end, every open tag does have a closing brace, but a distant one.
  // Searching for it anew from each tag would take quadratic time on these 2 MiB.
  for (const char* end : {"", "}"}) {
    RichText text = RichText::create();
    const std::clock_t start = std::clock();
    text.pushBackElement({.text = words + end});
    // std::clock measures processor time, so waiting for other programs hardly counts.
    EXPECT_LT((std::clock() - start) / CLOCKS_PER_SEC, 10);
    EXPECT_GE(text.getString().size(), words.size() - 1000);
  }
}

// A text from the server may contain any number of color tags. They must not use up the memory.
TEST_F(WidgetTest, NumberOfRichTextElementsIsLimited) {
  std::string words;
  for (int i = 0; i < 200'000; ++i) words += "//1x/";
  RichText text = RichText::create();
  text.pushBackElement({.text = words});
  EXPECT_LE(text.getElements().size(), 10'000u);
  // Only the number of elements is limited. The letters of the tags beyond the limit must still
  // appear in the text.
  EXPECT_EQ(text.getString().size(), 200'000u);
}

TEST_F(WidgetTest, BarsFillByServerTime) {
  LoadingBar bar = LoadingBar::create();
  const int64_t now = ServerTime();
  // One of four seconds has passed, which is 25 percent. After another second it is 2 of 4, or 50
  // percent, and stopTimer freezes the bar there.
  bar.startAutoTimePercent(now - 1000, now + 3000);
  EXPECT_EQ(bar.getPercent(), 25);
  game.run(1);
  EXPECT_NEAR(bar.getPercent(), 50, 0.1);
  bar.stopTimer();
  game.run(1);
  EXPECT_NEAR(bar.getPercent(), 50, 0.1);
  // A period without length counts as complete, so that nothing is divided by zero.
  bar.startAutoTimePercent(now, now);
  EXPECT_EQ(bar.getPercent(), 100);
}
