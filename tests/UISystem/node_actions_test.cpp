/*
 * Runs the animations of a single node for a given time and checks its opacity, scale or position
 * at chosen moments, then lets dropped resource icons fall. The recurring question is what a
 * second animation does to a node that is already moving: it must replace the first and start from
 * the node's proper state.
 */
#include "UISystem/NodeActions.h"

#include "Enum/Item.h"
#include "UISystem/ObjCache.h"
#include "UISystem/UIManager.h"
#include "support/Game.h"

namespace {
struct Movement : testing::Test {
  Game game;
  Node node = Node::create();
  double peak = 0;  // the largest scale

  // Steps through time in sixtieths of a second, because the scale peaks in the middle of the
  // animation and a single long run would show only its end.
  void watch(double seconds) {
    for (peak = 0; seconds > 0; seconds -= 1.0 / 60) {
      game.frames();
      peak = std::max(peak, node.getScale());
    }
  }
};
}  // namespace

TEST_F(Movement, NewMovementStopsTheOldOne) {
  int ended = 0;
  CommonUIAction_FadeInOutRepeatSimple(0.7, node);
  game.run(0.7);
  EXPECT_LT(node.getOpacity(), 10);
  game.run(0.7);
  EXPECT_GT(node.getOpacity(), 245);
  CommonUIAction_FadeSimple(false, 0.5, node, [&] { ++ended; });
  game.run(0.6);
  EXPECT_EQ(ended, 1);
  // The repeating fade would have made the node visible again by now, so an opacity of 0 shows
  // that it was stopped.
  game.run(1);
  EXPECT_EQ(node.getOpacity(), 0);

  CommonUIAction_ScaleFadeSimple(0, {1, 2}, 0.2, true, 0.05, node, [&] { ++ended; });
  game.run(0.1);
  EXPECT_EQ(node.getOpacity(), 255);
  EXPECT_EQ(ended, 1);
  game.run(0.15);
  EXPECT_EQ(ended, 2);
  EXPECT_EQ(node.getScaleX(), 1);
  EXPECT_EQ(node.getScaleY(), 2);
}

// A number that changes often restarts its animation before the end, but must not grow with each restart.
TEST_F(Movement, BubbleReturnsToItsOriginalSize) {
  node.setScale(0.8);
  for (int i = 0; i < 5; ++i) {
    CommonUIAction_BubbleCorrect(1.5, false, node);
    game.run(0.1);
  }
  watch(1);
  // The peak is 0.8 * 1.5 = 1.2. It would be higher if a restart took the enlarged node for the
  // original.
  EXPECT_NEAR(peak, 1.2, 0.05);
  EXPECT_NEAR(node.getScale(), 0.8, 1e-9);
  CommonUIAction_Bubble(1.5, node);
  watch(1);
  EXPECT_NEAR(peak, 1.5, 0.05);
  // Unlike CommonUIAction_BubbleCorrect, this one ignores the scale of 0.8 that the node had and
  // ends at 1.
  EXPECT_EQ(node.getScale(), 1);
}

TEST_F(Movement, FloatingMarkKeepsItsPlaceWhenShownAgain) {
  node.setPosition(10.6, 20.4);
  for (int i = 0; i < 5; ++i) {
    CommonUIAction_FadeInMoveRepeatSimple(0.5, 1, 0, 10, node);
    game.run(0.8);
    // Each round must start near 20.4 again. Starting where the last one stopped would add about 8
    // every time: 28, then 36.
    EXPECT_NEAR(node.getPositionY(), 28, 0.5);
  }
  game.run(0.75);
  EXPECT_NEAR(node.getPositionX(), 10, 1e-9);
  EXPECT_NEAR(node.getPositionY(), 20.4, 0.5);
  for (const bool again : {true, false}) {  // the page moves the mark a little, and may start its movement again
    node.setPosition(12, again ? 23 : 26);
    if (again) CommonUIAction_FadeInMoveRepeatSimple(0.5, 1, 0, 10, node);
    game.run(1.5);
    EXPECT_NEAR(node.getPositionX(), 12, 1e-9);
    EXPECT_NEAR(node.getPositionY(), again ? 23 : 26, 0.5);
  }
  node.setPosition(100, 200);
  CommonUIAction_MoveRepeatSimple(0.5, 5, 0, node);
  game.run(0.5);
  EXPECT_NEAR(node.getPositionX(), 105, 0.1);
  EXPECT_NEAR(node.getPositionY(), 200, 1e-9);
}

TEST_F(Movement, DropsOnlyAsManyResourcesAsIconsAreFree) {
  // The cache has 50 icons, so 3 remain for the 5 that are requested. They carry the tags 48 to
  // 50, which is how the count below tells them from the icons taken here.
  for (int i = 0; i < 47; ++i) DropObjCacheSystem_GetUnusedFromCache();
  DropRes_DropRes(RES_WOOD, 5);
  const auto falling = [] {
    const std::vector<Node> icons = UI_GetPageLayerByName("UI/Res_Drop").getChildren();
    return std::count_if(icons.begin(), icons.end(),
                         [](const Node& icon) { return icon.isVisible() && icon.getTag() > 47; });
  };
  EXPECT_EQ(falling(), 3);
  game.run(1.8);
  EXPECT_EQ(falling(), 3);
  game.run(1.5);
  EXPECT_EQ(falling(), 0);
  // Icons return to the cache once they have fallen, so one is free again.
  EXPECT_TRUE(DropObjCacheSystem_GetUnusedFromCache());
}
