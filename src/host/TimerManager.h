#pragma once
#include <cstdint>
#include <map>

#include "host/Action.h"
#include "host/Property.h"

namespace zgame {

// A named timer: at "EndTime" (server ms) the host calls "Func" once, with the ID.
struct TimerData {
  int64_t ID = 0;
  int64_t EndTime = 0;
  Name<int64_t> Func;
  ZGProperty Datum;  // what the game wants to keep beside it
};

class CTimerManager {
 public:
  static CTimerManager& GetInstance();
  void Clear() { m_timers.clear(); }  // a logout

  TimerData* GetTimerData(int64_t id);  // to be changed in place; nullptr when no such timer runs
  void AddTimerData(TimerData timer);   // replaces the timer of the same ID
  void RemoveTimer(int64_t id);

  size_t Count() const { return m_timers.size(); }

  // Called once a frame. A timer may add, move or remove timers, itself included.
  void Update();

 private:
  std::map<int64_t, TimerData> m_timers;
};

void Timers_Update();

}  // namespace zgame
