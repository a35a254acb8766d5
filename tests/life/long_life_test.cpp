// People leave the game open all day and log in and out for years: nothing may pile up.
#include <malloc.h>

#include "Enum/GameState.h"
#include "core/Host.h"
#include "gamestate/Reconnect.h"
#include "host/GameLogic.h"
#include "host/Platform.h"
#include "host/TimerManager.h"
#include "host/WidgetData.h"
#include "outside/MainMenuBar.h"
#include "support/Outings.h"

namespace {
struct Alive {
  size_t schedules, timers, widgets, handlers;
  bool operator==(const Alive&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Alive& alive) {
  return out << alive.schedules << " schedules, " << alive.timers << " timers, " << alive.widgets << " widgets, "
             << alive.handlers << " handlers";
}
Alive Now() {
  return {GetGameLogicManager().getScheduler()->Count(), GetTimerManager().Count(), zgame::WidgetCount(),
          zgame::ClientSinkCallbackMgr::GetInstance().Count()};
}

// The log grows until it is full, and a test keeps its requests.
constexpr size_t kLogs = 2 << 20;
size_t Memory() { return mallinfo2().uordblks; }
}  // namespace

// With a look at the world map, whose layouts are read the first time and kept.
TEST(LongLife, AHundredLoginsLeaveNothingBehind) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Alive first{};
  const size_t memory = Memory();
  for (int login = 0; login < 100; ++login) {
    SCOPED_TRACE(login);
    MainMenuBar_SwitchToWMState();
    ASSERT_TRUE(game.until([] { return Online::state() == enGameState_WildMap; }));
    game.run(1);
    MainMenuBar_SwitchToMCState();
    ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
    game.run(1);
    Gamelogic_Logout();
    ASSERT_TRUE(game.until([] { return Online::state() == enGameState_Logo; }));
    ASSERT_TRUE(game.enterCity());
    if (login == 0) first = Now();
    ASSERT_EQ(Now(), first);
  }
  EXPECT_LT(Memory(), memory + kLogs);
}

TEST(LongLife, ADayInTheCityLeavesNothingBehind) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  game.onFrame = [&] { game.server.Poll(); };
  zgame::Platform_SetFact("TA_ip", "10.1.2.3");  // or the game would ask the device for it every second
  game.frames(60, 1);
  const Alive first = Now();
  const size_t memory = Memory();
  for (int hour = 0; hour < 24; ++hour) {
    SCOPED_TRACE(hour);
    game.frames(3600, 1);
    ASSERT_EQ(Now(), first);
  }
  EXPECT_LT(Memory(), memory + kLogs);
}

// Fights, replays and scenes are built and torn down each time.
TEST(LongLife, AHundredOutingsLeaveNothingBehind) {
  Online game;
  for (const Outing& outing : kOutings) {
    SCOPED_TRACE(outing.name);
    game.start();
    ASSERT_TRUE(game.enterCity());
    Alive first{};
    size_t memory = 0;
    for (int time = 0; time < 15; ++time) {
      SCOPED_TRACE(time);
      outing.begin(game);
      ASSERT_TRUE(game.until([&] { return Online::state() == outing.state; }));
      game.run(2);
      outing.end(game);
      ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
      game.run(2);
      if (time == 1) first = Now(), memory = Memory();
      if (time > 1) ASSERT_EQ(Now(), first);
    }
    EXPECT_LT(Memory(), memory + kLogs);
  }
}
