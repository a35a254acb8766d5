#include "UISystem/UI.h"
#include "generalbattle/ChapterPage.h"
#include "support/Online.h"

namespace {
Node Stage(int place) {
  return UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kChapterPage), "Map6"), "Stage" + std::to_string(place));
}
}  // namespace

// From the map of the chapter to the battlefield and back, against the server.
TEST(Campaign, AWonStageLeadsBackToTheNextOne) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  generalbattle_tryOpenChapterPage();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kChapterPage); }));
  game.run(1);
  ASSERT_TRUE(zgame::Screen_Tap(Stage(1)));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/GeneralFight_DungeonDetail", "Attack"));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_GeneralBattle; }));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/GeneralFight_Result"); }));
  EXPECT_TRUE(generalbattle_checkDungeonPassed(101));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/GeneralFight_Result", 1236));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kChapterPage); }));
  const Node next = Stage(2);
  EXPECT_TRUE(next.getChildByTag(9)) << "the ring shows where to go on";
  EXPECT_FALSE(UI_GetNode(next, "Lock").isVisible());
}
