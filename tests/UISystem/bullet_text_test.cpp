/*
 * Shoots texts into a band of the screen that is split into lanes and records what the show
 * callback receives. A text is shown at once if a lane is free; otherwise it waits until an update
 * finds a free one.
 */
#include "UISystem/BulletText.h"

#include "host/Clock.h"
#include "support/Game.h"

namespace {
constexpr int kType = g_BulletTextSys_Type_PersonArena;
struct Shown {
  std::string text;
  double posY;
};
}  // namespace

TEST(BulletText, TextsFillFreeLanesFromTheTopAndTheRestWait) {
  Game game;
  std::vector<Shown> shown;
  const BulletText show = [&](RichText text, double posY, double) { shown.push_back({text.getString(), posY}); };
  // A band from 300 to 300 has no room for a lane 40 high, so setup fails and the next shot is
  // refused.
  EXPECT_FALSE(BulletTextSystem_InitData(kType, 0.01, 40, 300, 300, show));
  EXPECT_FALSE(BulletTextSystem_ShotText(kType, "nobody shows it"));
  // The band from 100 to 180 holds 80 / 40 = 2 lanes, with their middles at 160 and 120.
  ASSERT_TRUE(BulletTextSystem_InitData(kType, 0.01, 40, 100, 180, show));

  EXPECT_TRUE(BulletTextSystem_ShotText(kType, "one"));
  EXPECT_TRUE(BulletTextSystem_ShotText(kType, "two"));
  EXPECT_FALSE(BulletTextSystem_ShotText(kType, "three"));
  EXPECT_FALSE(BulletTextSystem_ShotText(kType, "four"));
  BulletTextSystem_Update();
  ASSERT_EQ(shown.size(), 2u) << "both lanes are still busy";
  EXPECT_EQ(shown[0].posY, 160);
  EXPECT_EQ(shown[1].posY, 120);

  zgame::Clock_Step(60);
  BulletTextSystem_Update();
  ASSERT_EQ(shown.size(), 3u) << "each update starts one text";
  EXPECT_EQ(shown[2].text, "three");
  EXPECT_EQ(shown[2].posY, 160);
  BulletTextSystem_Update();
  EXPECT_EQ(shown[3].text, "four");

  BulletTextSystem_ClearData(kType);
  EXPECT_FALSE(BulletTextSystem_ShotText(kType, "gone"));
}
