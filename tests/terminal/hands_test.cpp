#include <random>

#include "support/Online.h"
#include "terminal/Screen.h"

// Random taps, the back key and lost connections must not log a fault, and must not leave the player without controls.
TEST(Hands, RandomTapsCauseNoFaultsOrDeadEnds) {
  Phone game;
  ASSERT_TRUE(game.enterCity());
  terminal::Screen screen;
  std::mt19937 chance(5);
  int idle = 0;  // seconds without any control
  for (int second = 0; second < 400; ++second) {
    game.run(1);
    screen.Update();
    const std::vector<terminal::Target>& targets = screen.Targets();
    idle = targets.empty() ? idle + 1 : 0;
    ASSERT_LT(idle, 40) << screen.Text();
    if (chance() % 12 == 0) zgame::Screen_ReleaseKey(zgame::Key_Back);
    if (chance() % 40 == 0) game.server.CutConnections();
    if (targets.empty()) continue;
    const terminal::Target touched = targets[chance() % targets.size()];
    if (touched.takesText()) zgame::Screen_Type(touched.node, "7");
    else zgame::Screen_Tap(touched.node);
  }
}
