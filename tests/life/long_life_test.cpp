// Players leave the game open all day, and log in and out for years. The number of its objects and its memory must not grow.
#include "Enum/GameState.h"
#include "event/Event.h"
#include "gamestate/Reconnect.h"
#include "host/Platform.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"
#include "support/Explorer.h"
#include "support/Outings.h"

// Each round also opens the world map. Its layouts stay in memory, so the objects are first counted after a visit.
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
    if (login == 0) first = Alive::Now();
    ASSERT_EQ(Alive::Now(), first);
  }
  EXPECT_LT(Memory(), memory + kLogs);
}

TEST(LongLife, ADayInTheCityLeavesNothingBehind) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  game.onFrame = [&] { game.server.Poll(); };
  zgame::Platform_SetFact("TA_ip", "10.1.2.3");  // otherwise the game asks the device for it every second
  game.frames(60, 1);
  const Alive first = Alive::Now();
  const size_t memory = Memory();
  for (int hour = 0; hour < 24; ++hour) {
    SCOPED_TRACE(hour);
    game.frames(3600, 1);
    ASSERT_EQ(Alive::Now(), first);
  }
  EXPECT_LT(Memory(), memory + kLogs);
}

// Battles, replays and other scenes are created and removed each time.
TEST(LongLife, RepeatedScenesLeaveNothingBehind) {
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
      if (time == 1) first = Alive::Now(), memory = Memory();
      if (time > 1) ASSERT_EQ(Alive::Now(), first);
    }
    EXPECT_LT(Memory(), memory + kLogs);
  }
}

// Opens the pages of all current events several times. They have lists, effects and countdowns.
TEST(LongLife, RepeatedEventPagesLeaveNothingBehind) {
  Explorer game;
  game.server.world.beginning = practice::Beginning::Grown;
  ASSERT_TRUE(game.enterCity());
  ASSERT_TRUE(game.until([] { return !Event_List().empty(); }, 5));
  std::map<int, std::vector<Alive>> types;
  for (const EventRecord& event : Event_List()) types[event->type()];
  size_t memory = 0;
  for (int time = 0; time < 8; ++time) {
    for (auto& [type, closed] : types) {
      Event_GotoByType(type);
      game.run(0.2);
      game.GoHome(enGameState_MainCity);
      game.run(0.1);
      if (time > 0) closed.push_back(Alive::Now());
    }
    game.forgetSent();
    if (time == 1) memory = Memory();
  }
  for (const auto& [type, closed] : types)
    EXPECT_EQ(Growing(closed), "") << type << " " << Event_GetNameByType(type) << " " << closed.back();
  EXPECT_LT(Memory(), memory + kLogs);
}
