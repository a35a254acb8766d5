#include "host/TimerManager.h"

#include "host/Clock.h"
#include "host/Kept.h"

namespace zgame {

CTimerManager& CTimerManager::GetInstance() {
  static Kept<CTimerManager> timers;
  return *timers;
}

TimerData* CTimerManager::GetTimerData(int64_t id) {
  auto found = m_timers.find(id);
  return found == m_timers.end() ? nullptr : &found->second;
}

void CTimerManager::AddTimerData(TimerData timer) {
  int64_t id = timer.ID;
  m_timers.insert_or_assign(id, std::move(timer));
}

void CTimerManager::RemoveTimer(int64_t id) { m_timers.erase(id); }

void CTimerManager::Update() {
  const int64_t now = ServerTime();
  std::vector<std::pair<int64_t, int64_t>> due;  // end time and ID, to call the timers in the order of their end times
  for (const auto& [id, timer] : m_timers) {
    if (timer.EndTime <= now) due.emplace_back(timer.EndTime, id);
  }
  std::sort(due.begin(), due.end());
  for (auto [end, id] : due) {
    auto found = m_timers.find(id);
    if (found == m_timers.end() || found->second.EndTime > now) continue;  // an earlier callback has removed or changed it
    Name<int64_t> func = found->second.Func;
    m_timers.erase(found);  // before the call, which may add the timer again
    func(id);
  }
}

void Timers_Update() { CTimerManager::GetInstance().Update(); }

}  // namespace zgame
