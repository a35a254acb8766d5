/*
 * Checks the two kinds of timers: schedules call a function at an interval, and the timer manager
 * calls a named function once a server time is reached. Both advance with game.run, which takes
 * seconds.
 */
#include "core/Schedule.h"

#include "core/Host.h"
#include "core/Time.h"
#include "host/TimerManager.h"
#include "support/Game.h"

namespace {
std::vector<int64_t> expired;
void StoreExpired(int64_t id) { expired.push_back(id); }
}  // namespace

TEST(Schedule, RunsOnceMoreThanTheRepeatCount) {
  Game game;
  int once = 0, five = 0, always = 0;
  const int spent = AddSchedule([&] { ++once; }, 1, 0);
  AddSchedule([&] { ++five; }, 1, 4);
  const int forever = AddSchedule([&] { ++always; }, 1);
  game.run(10.5);
  EXPECT_EQ(once, 1);
  EXPECT_EQ(five, 5);
  EXPECT_EQ(always, 10);
  // This schedule has already ended and 0 is no schedule; removing them must not disturb the one
  // still running.
  RemoveSchedule(spent);
  RemoveSchedule(0);
  game.run(1);
  EXPECT_EQ(always, 11);
  RemoveSchedule(forever);
  game.run(2);
  EXPECT_EQ(always, 11);
}

TEST(Schedule, ResetRestartsTheInterval) {
  Game game;
  int runs = 0;
  const int id = AddSchedule([&] { ++runs; }, 30, 0);
  game.run(20);
  RestSchedule(id, 30, 0);
  // 40 seconds have passed, but the interval began again at 20, so the run is due at 50.
  game.run(20);
  EXPECT_EQ(runs, 0);
  game.run(11);
  EXPECT_EQ(runs, 1);
}

TEST(Schedule, AddingATimerAgainChangesOnlyItsTime) {
  Game game;
  expired.clear();
  const int64_t id = TimerManager_ID(g_TimerManager_OtherType, g_TimerManager_LoginTimeID1);
  const zgame::ZGProperty datum = zgame::ZGProperty::create();
  TimerManager_AddTimer(id, GetCurrServerTime() + 1000, NAME(StoreExpired), datum);
  // Only the time is given, so the function and the datum of the first call must remain.
  TimerManager_AddTimer(id, GetCurrServerTime() + 5000);
  EXPECT_EQ(GetTimerManager().GetTimerData(id)->Datum, datum);
  game.run(3);
  EXPECT_TRUE(expired.empty());
  game.run(3);
  // The id is the type times 65536 plus the number.
  EXPECT_EQ(expired, (std::vector<int64_t>{99999LL * 65536 + 4}));
  EXPECT_EQ(TimerManager_Number(id), 4);
}
