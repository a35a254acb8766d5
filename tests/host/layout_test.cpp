/*
 * Tests the layout files that describe pages: how their lines become controls, what a malformed
 * line does, and whether the controls can be tapped. Most tests write a small layout, open it as a
 * page and look controls up by tag or name. The last test opens the layouts of the game itself and
 * searches them for covered buttons.
 */
#include "Scene.h"
#include "host/Files.h"

using namespace zgame;

using LayoutTest = Scene;

TEST_F(LayoutTest, ControlsGetTheirInitialValues) {
  const Page page = open("UI/a",
                         "# a comment\n"
                         "layout 5 BGLayout 20,30,400,300\n"
                         "  text 12 \"two\\nlines\" color=1,2,3 size=30   # and another\n"
                         "  slider 13 Amount 0,0,50,20 max=7 percent=3 disabled\n"
                         "    image 14 image=x.png hidden\n");
  const Slider slider = UI_GetSlider(page, 13);
  // The layout contains a backslash and an n, which the parser turns into a line break.
  EXPECT_EQ(UI_GetText(page, 12).getString(), "two\nlines");
  EXPECT_EQ(UI_GetText(page, 12).getColor(), (Color{1, 2, 3}));
  EXPECT_EQ(slider, UI_GetNodeByName(page, "Amount"));
  EXPECT_EQ(slider.getPercent(), 3);
  EXPECT_EQ(slider.getMaxPercent(), 7);
  EXPECT_FALSE(slider.isEnabled());
  // Rectangles are relative to the parent, here at 20,30. Half of the slider's size of 50,20 is
  // added: 20 + 25 = 45 and 30 + 10 = 40.
  EXPECT_EQ(slider.getWorldPosition(), (Point{45, 40})) << "the middle of the slider, in screen coordinates";
  EXPECT_EQ(UI_GetImageView(slider, 14).getTexture(), "x.png");
  EXPECT_FALSE(UI_GetImageView(slider, 14).isVisible());
}

TEST_F(LayoutTest, CopiesRepeatAControlWithItsChildren) {
  const Page page = open("UI/a",
                         "layout 10 Item1 0,0,40,40 copies 3 50,0\n"
                         "  button 1 Open\n"
                         "text 20 After\n");
  // The copies count up both the name and the tag: Item1 to Item3 have the tags 10 to 12. Each is
  // moved by another 50,0, so the third is 100 to the right of the first.
  const Node third = UI_GetNode(page, "Item3");
  EXPECT_EQ(third, UI_GetNode(page, 12));
  // The button has the same name in each copy, so it is looked up below the copy and not below the
  // page.
  EXPECT_TRUE(Screen_Tap(UI_GetButton(third, "Open")));
  EXPECT_EQ(third.getPosition().x - UI_GetNode(page, "Item1").getPosition().x, 100);
  EXPECT_FALSE(UI_Find(page, "Item4"));
}

TEST_F(LayoutTest, MalformedLinesAreReportedAndSkipped) {
  for (const char* wrong : {"butten 1", "button", "button x", "text 2 Name 3,4", "text 2 Name percent=a", "timeline"}) {
    // The text is indented more deeply than the wrong line. It must still be found in layout 1,
    // although its direct parent was skipped.
    const Page page = open("UI/a", std::string("layout 1\n  ") + wrong + "\n    text 9 \"here\"\n");
    EXPECT_EQ(UI_GetText(UI_GetLayout(page, 1), 9).getString(), "here") << wrong;
    game.expectFault("layouts/UI/a.layout:2: ");
    UI_ClosePageLayerByName("UI/a");
    SetLayoutFolder(folder);  // the next page reads its file again
  }
}

TEST_F(LayoutTest, MissingLayoutsAndControlsAreFaults) {
  // A layout that doesn't exist gives an empty page and a fault, not a crash.
  EXPECT_FALSE(UI_CreatePageLayerByFileName("UI/nowhere"));
  game.expectFault("layouts/UI/nowhere.layout");
  const Page page = open("UI/a", "text 1\n");
  EXPECT_FALSE(UI_GetText(page, 2));
  game.expectFault("UI/a has no control 2");
  EXPECT_FALSE(UI_Find<Text>(page, 2));  // doesn't report a fault
}

// The author of a layout doesn't have to care where the controls are.
TEST_F(LayoutTest, ControlsWithoutARectangleCanBeTapped) {
  std::string lines;
  // Five panels with 20 buttons each get the tags 1 to 100: the last is 4 * 20 + 19 + 1.
  for (int panel = 0; panel < 5; ++panel) {
    lines += "layout " + std::to_string(1000 + panel) + " touch\n";
    for (int i = 0; i < 20; ++i) lines += "  button " + std::to_string(panel * 20 + i + 1) + "\n";
  }
  const Page page = open("UI/a", lines);
  for (int tag = 1; tag <= 100; ++tag) EXPECT_TRUE(Screen_Tap(UI_GetButton(page, tag))) << tag;
  // The panels react to touches too, so their buttons must leave some of each panel uncovered.
  for (int tag = 1000; tag < 1005; ++tag) EXPECT_TRUE(Screen_Tap(UI_GetLayout(page, tag))) << tag;
}

// Descends from the node to its children and stops at a hidden one, because nothing inside it can
// be seen. A button counts as reachable if a tap on it would hit the button itself.
void ExpectButtonsWithinReach(const zgame::Node& node, const std::string& page) {
  if (!node.isVisible()) return;
  if (node.getKind() == zgame::WidgetKind::Button && node.isTouchEnabled()) {
    EXPECT_TRUE(Screen_Hit(node) == node) << page << ": something covers " << node.getTag() << " " << node.getName();
  }
  for (const zgame::Node& child : node.getChildren()) ExpectButtonsWithinReach(child, page);
}

TEST(GameLayouts, OpenWithoutFaultsOrCoveredButtons) {
  Game game;  // fails the test on every fault
  const std::filesystem::path folder = zgame::GameFolder("/layouts");
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (file.path().extension() != ".layout") continue;
    // The page name is the path below the folder without its extension: UI/a.layout becomes UI/a.
    const std::string name = std::filesystem::relative(file.path(), folder).replace_extension().generic_string();
    const Page page = UI_CreatePageLayerByFileName(name);
    EXPECT_TRUE(page) << name;
    ExpectButtonsWithinReach(page, name);
    // Closed before the next page opens, so that pages can't cover each other's buttons.
    UI_ClosePageLayerByName(name);
  }
}
