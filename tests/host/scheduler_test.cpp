/*
 * Checks how often scheduled callbacks run, by stepping the scheduler with invented frame lengths
 * instead of waiting.
 */
#include "host/Scheduler.h"

namespace {
struct Case {
  const char* what;
  double interval;
  // Counts the runs after the first one: 0 means one run, 4 means five, and -1 has no end.
  int repeat;
  double frame;
  int frames;
  int runs;
};

TEST(Scheduler, RunsTheRequestedNumberOfTimes) {
  for (const Case& c : {
           // Forty frames of 0.25 seconds make 10 seconds, hence 10 runs at an interval of 1. A
           // frame of 2 seconds catches up on four runs of 0.5, but a month-long frame must not
           // run 2,592,000 times.
           Case{"once", 1, 0, 0.25, 40, 1},
           Case{"five times", 1, 4, 0.25, 40, 5},
           Case{"until removed", 1, -1, 0.25, 40, 10},
           Case{"every frame", 0, -1, 0.25, 40, 40},
           Case{"all runs that are due in a long frame", 0.5, -1, 2, 1, 4},
           Case{"each second at 60 frames per second", 1, -1, 1.0 / 60, 3600, 60},
           Case{"once after a month-long frame", 1, -1, 30 * 86400, 1, 1},
       }) {
    zgame::Scheduler scheduler;
    int runs = 0;
    scheduler.scheduleScriptFunc([&] { ++runs; }, c.interval, c.repeat);
    for (int i = 0; i < c.frames; ++i) scheduler.Step(c.frame);
    EXPECT_EQ(runs, c.runs) << c.what;
  }
}

TEST(Scheduler, CallbackMayRestartOrRemoveItsOwnSchedule) {
  zgame::Scheduler scheduler;
  int runs = 0;
  int id = 0;
  id = scheduler.scheduleScriptFunc(
      [&](double) {
        // Captures id by reference, because it is assigned only after the callback has been
        // scheduled. Runs 1 and 2 restart the entry, run 3 doesn't.
        if (++runs < 3) scheduler.resetScheduleScriptEntry(id, 1, 0, 0);
      },
      1, 0);
  for (int i = 0; i < 10; ++i) scheduler.Step(1);
  EXPECT_EQ(runs, 3);
  id = scheduler.scheduleScriptFunc(
      [&] {
        ++runs;
        scheduler.unscheduleScriptEntry(id);
      },
      1);
  for (int i = 0; i < 10; ++i) scheduler.Step(1);
  EXPECT_EQ(runs, 4);
}
}  // namespace
