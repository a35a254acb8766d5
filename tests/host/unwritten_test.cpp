/*
 * Shows small pages one at a time and checks what FindUnwritten reports for each: leftover text
 * keys, unfilled placeholders, missing numbers, gaps, empty texts and headings without rows. The
 * table pairs the controls of a page with a part of the expected report, and includes similar
 * pages that must give none.
 */
#include "host/Unwritten.h"

#include "Scene.h"

using namespace zgame;

using UnwrittenTest = Scene;

// Exploring players and play scripts check all texts on the screen with FindUnwritten.
TEST_F(UnwrittenTest, FindsUnfinishedTextsWithoutFalseAlarms) {
  struct {
    const char *controls, *found;
  } const cases[] = {
      {"text 1 Name \"LC_HERO_Name\"", "LC_"},
      {"button 1 Buy \"For [p1] diamonds\"", "[p"},
      {"text 1 Bonus \"Attack +%\"", "+%"},
      {"text 1 Gift \"Food  x2\"", "gap"},
      {"text 1 Title", "empty"},
      {"text 1 PointsTitle\ntext 2 Points \"5\"", "empty"},
      {"list 1 List\n  text 2 Section \"Rules\"\n  text 3 Section \"Ways\"\n  text 4 Text \"Build\"",
       "heading without rows"},
      {"text 1 Bonus \"Attack +5%\"\ntext 2 Price \"   50\"", ""},
      {"text 1 PointsTitle\ntext 2 Points", ""},
      {"text 1 PointsTitle\ntext 2 Points \"5\"\nimage 3 PointsIcon image=points.png", ""},
      {"text 1 Title hidden", ""},
  };
  for (const auto& [controls, expected] : cases) {
    SCOPED_TRACE(controls);
    const std::string page = "UI/" + std::to_string(std::hash<std::string_view>()(controls));
    open(page, std::string(controls) + "\n");
    const std::vector<std::string> found = FindUnwritten();
    // An empty expectation means no report at all. Otherwise exactly one is allowed, so a page
    // that sets off two checks fails too.
    if (std::string_view(expected).empty()) EXPECT_EQ(found, std::vector<std::string>());
    else EXPECT_TRUE(found.size() == 1 && found[0].find(expected) != std::string::npos) << ::testing::PrintToString(found);
    UI_ClosePageLayerByName(page);
  }
}
