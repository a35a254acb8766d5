// A server whose messages are well formed and make no sense: the game takes them wherever the player is, and he finds his
// way home. HOSTILE_ROUNDS makes the run longer; tools/hostile runs it with sanitizers.
#include <ctime>

#include "gamestate/Reconnect.h"
#include "host/Log.h"
#include "practice/Session.h"
#include "support/Outings.h"
#include "whole/Mischief.h"

namespace {
// What the player can touch now, on any page and on the map below them.
void Gather(const Node& node, std::vector<Node>& touchable) {
  if (!node.isVisible()) return;
  if (zgame::Screen_Answers(node) && zgame::Screen_CanTap(node)) touchable.push_back(node);
  for (const Node& child : node.getChildren()) Gather(child, touchable);
}
std::vector<Node> Touchable() {
  std::vector<Node> touchable;
  Gather(zgame::Screen_GetMapNode(), touchable);
  for (const Page& page : GetUIManager().GetPages()) Gather(page, touchable);
  return touchable;
}
void TapSomething(Mischief& mischief) {
  const std::vector<Node> touchable = Touchable();
  if (!touchable.empty()) zgame::Screen_Tap(touchable[mischief.Below(static_cast<int>(touchable.size()))]);
}

// The practice server, which the mischief listens to.
struct Listened : Online {
  explicit Listened(Mischief& mischief) {
    server.tamper = [this](std::string& body) { m_body = body; };
    server.onSent = [&mischief, this](practice::Session&, int command) { mischief.Hear(command, m_body); };
  }

 private:
  std::string m_body;
};
}  // namespace

// He goes somewhere every now and then, and taps what he finds.
TEST(Hostile, NoAbsurdMessageKeepsThePlayerFromHisCity) {
  for (int round = 0; round < 2 * Rounds(); ++round) {
    SCOPED_TRACE(round);
    Mischief mischief(static_cast<unsigned>(round));
    Listened game(mischief);
    ASSERT_TRUE(game.enterCity());
    std::vector<int> commands(std::begin(kCommands), std::end(kCommands));
    for (size_t i = commands.size(); i > 1; --i) std::swap(commands[i - 1], commands[mischief.Below(static_cast<int>(i))]);
    std::pair<int, std::string> earlier;
    for (const int command : commands) {
      SCOPED_TRACE(cmd_name(command));
      if (mischief.Below(30) == 0) kOutings[mischief.Below(std::size(kOutings))].begin(game);
      const std::string body = mischief.Absurdity(command);
      game.deliver(command, body);
      game.deliver(command, body);
      if (mischief.Sometimes()) game.deliver(earlier.first, earlier.second);
      earlier = {command, body};
      TapSomething(mischief);
      game.frames(1, 0.3);
    }
    const size_t logged = zgame::LogLines().size();  // what went wrong is told once, not in every frame
    game.run(10);
    EXPECT_LT(zgame::LogLines().size(), logged + 500) << zgame::LogLines().back();
    EXPECT_TRUE(game.until([] { return !Touchable().empty(); }, 400)) << "nothing leads on from state " << Online::state();
    Gamelogic_Logout();
    EXPECT_TRUE(game.until([] { return Online::state() == enGameState_Logo; })) << Online::state();
    EXPECT_TRUE(game.enterCity()) << Online::state();
    zgame::ClearFaults();
  }
}

// Ten thousand of whatever can be listed, told to a player who looks at some page: the game stands still for no long time,
// and goes on. An optimised game is several times as fast.
TEST(Hostile, ACrowdHoldsNobodyUp) {
  Mischief mischief(1);
  for (const int command : kCommands) {
    if (Rounds() == 1 && mischief.Below(30)) continue;
    const std::string body = mischief.Crowd(command, 10'000);
    if (body.empty()) continue;
    SCOPED_TRACE(cmd_name(command));
    Listened game(mischief);
    ASSERT_TRUE(game.enterCity());
    if (mischief.Below(2)) outings::GoToMap(game);
    for (int taps = 0; taps < 5; ++taps) TapSomething(mischief), game.run(0.3);
    const std::clock_t begin = std::clock();
    game.deliver(command, body);
    game.frames(3);
    EXPECT_LT(std::clock() - begin, 20 * CLOCKS_PER_SEC);
    zgame::ClearFaults();
  }
}
