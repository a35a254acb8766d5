#pragma once
#include <cstdint>
#include <map>

#include "host/Action.h"
#include "host/Property.h"

namespace zgame {

// A timer: at EndTime (server time in ms) the host calls Func once, with the timer's ID.
struct TimerData {
  int64_t ID = 0;
  int64_t EndTime = 0;
  Name<int64_t> Func;
  ZGProperty Datum;  // additional data of the game
};

class CTimerManager {
 public:
  static CTimerManager& GetInstance();
  void Clear() { m_timers.clear(); }  // at logout

  TimerData* GetTimerData(int64_t id);  // can be changed directly; nullptr if there is no such timer
  void AddTimerData(TimerData timer);   // replaces the timer with the same ID
  void RemoveTimer(int64_t id);

  size_t Count() const { return m_timers.size(); }

  // Called once per frame. Callbacks may add, change or remove timers, including their own.
  void Update();

 private:
  std::map<int64_t, TimerData> m_timers;
};

void Timers_Update();

}  // namespace zgame
