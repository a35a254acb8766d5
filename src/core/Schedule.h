#pragma once
#include <cstdint>

#include "host/Action.h"
#include "host/Scheduler.h"

// Runs callbacks later: schedules count frame time, named timers use server time.

namespace zgame {
class ZGProperty;
}

// Runs a callback every `seconds` of frame time. `repeat` -1: until it is removed, 0: once, n: n + 1 times. Returns an ID
// that is never used again, or 0 if there is no callback.
int AddSchedule(zgame::Scheduled operation, double seconds, int repeat = -1);
void RemoveSchedule(int id);
// Gives the schedule a new interval, which begins now.
void RestSchedule(int id, double seconds, int repeat = -1, double delay = 0);

// Named timers run once at a server time and pass their ID to the callback. Adding a timer again changes its time:
//   TimerManager_AddTimer(TimerManager_ID(g_TimerManager_Cinematic, slot), end, NAME(Cinematic_TimeOver));
constexpr int g_TimerManager_OtherType = 99999;  // a category for the numbers below, except for g_TimerManager_Cinematic
constexpr int g_TimerManager_DailyEventID = 1;
constexpr int g_TimerManager_DailyQuestID = 2;
constexpr int g_TimerManager_Cinematic = 3;  // a category for the waits of guides and scripted scenes
constexpr int g_TimerManager_LoginTimeID1 = 4;
constexpr int g_TimerManager_LoginTimeID2 = 5;
constexpr int g_TimerManager_LoginTimeID3 = 6;

constexpr int64_t TimerManager_ID(int category, int number) { return int64_t{category} * 65536 + number; }
constexpr int TimerManager_Number(int64_t id) { return static_cast<int>(id & 65535); }

void TimerManager_AddTimer(int64_t id, int64_t endTime, zgame::Name<int64_t> operation = {});
void TimerManager_AddTimer(int64_t id, int64_t endTime, zgame::Name<int64_t> operation, const zgame::ZGProperty& datum);
void TimerManager_RemoveTimer(int64_t id);
