/*
 * Passes schedules to the scheduler of the game logic and named timers to the timer manager.
 * AddSchedule returns the ID that the other schedule functions need, while the caller chooses the
 * ID of a timer.
 */
#include "core/Schedule.h"

#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/TimerManager.h"

int AddSchedule(zgame::Scheduled operation, double seconds, int repeat) {
  if (!operation) return 0;
  return GetGameLogicManager().getScheduler()->scheduleScriptFunc(std::move(operation), seconds, repeat);
}

void RemoveSchedule(int id) { GetGameLogicManager().getScheduler()->unscheduleScriptEntry(id); }

void RestSchedule(int id, double seconds, int repeat, double delay) {
  GetGameLogicManager().getScheduler()->resetScheduleScriptEntry(id, seconds, repeat, delay);
}

void TimerManager_AddTimer(int64_t id, int64_t endTime, zgame::Name<int64_t> operation) {
  if (zgame::TimerData* running = GetTimerManager().GetTimerData(id)) {
    running->EndTime = endTime;
    // Without a new callback the timer keeps its old one, so a caller can move the end time alone.
    if (operation) running->Func = operation;
    return;
  }
  GetTimerManager().AddTimerData({.ID = id, .EndTime = endTime, .Func = operation, .Datum = {}});
}

void TimerManager_AddTimer(int64_t id, int64_t endTime, zgame::Name<int64_t> operation, const zgame::ZGProperty& datum) {
  TimerManager_AddTimer(id, endTime, operation);
  // The datum belongs to the callback: a call without one leaves both unchanged in a running
  // timer.
  if (operation) GetTimerManager().GetTimerData(id)->Datum = datum;
}

void TimerManager_RemoveTimer(int64_t id) { GetTimerManager().RemoveTimer(id); }
