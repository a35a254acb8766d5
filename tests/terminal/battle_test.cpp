/*
 * Plays one fight as a terminal player would: it reads the painted battle, waits until a skill is
 * ready, taps that hero's portrait by its number and checks that life was lost.
 */
#include "support/Battle.h"
#include "terminal/Player.h"
#include "terminal/Screen.h"

// The battlefield is at the top and shows who attacks whom, and how much life is left. The portraits are below it.
TEST(BattleInATerminal, ShowsHeroesAndTappedPortraitUsesSkill) {
  Battle game;
  GetDataManager().LoadDataFile(DataFileText, "text_en.bin", zgame::enDataKeyType_text, DataFileNull);
  game.begin();
  terminal::Screen screen;
  terminal::Player player{screen, 0, [] {}};
  const auto sees = [&](const std::string& text) {
    screen.Update();
    return screen.Text().find(text) != std::string::npos;
  };
  const std::string own = GetGameTextChar("LC_HERO_Name_1"), enemy = GetGameTextChar("LC_HERO_Name_4");
  EXPECT_TRUE(sees("Pause"));
  EXPECT_TRUE(sees("> " + enemy)) << screen.Text();
  EXPECT_TRUE(sees(own + " ####")) << screen.Text();
  zgame::CHeroBattle::GetInstance().SetFightInAutoMode(false);
  ASSERT_TRUE(game.until([&] { return sees("skill ready"); }, 8)) << screen.Text();
  // A copy, so that the iterator found in it stays valid while Do works with the screen.
  const std::vector<terminal::Target> seen = screen.Targets();
  const auto portrait = std::ranges::find(seen, own, &terminal::Target::label);
  ASSERT_NE(portrait, seen.end()) << screen.Text();
  const int64_t life = game.life(21) + game.life(22);
  EXPECT_EQ(player.Do(std::to_string(portrait->number), seen, 1).complaint, "");
  // More than 200 must be gone: from 1000 in total, 799 passes and 800 doesn't.
  EXPECT_LT(game.life(21) + game.life(22), life - 200);
}
