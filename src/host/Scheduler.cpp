#include "host/Scheduler.h"

#include <cmath>
#include <vector>

namespace zgame {

int Scheduler::scheduleScriptFunc(Scheduled operation, double seconds, int repeat, bool paused) {
  const int id = ++m_lastId;
  m_entries[id] = {.m_operation = std::move(operation), .m_interval = seconds, .m_repeat = repeat, .m_paused = paused};
  return id;
}

void Scheduler::unscheduleScriptEntry(int id) { m_entries.erase(id); }

void Scheduler::resetScheduleScriptEntry(int id, double seconds, int repeat, double delay) {
  const auto found = m_entries.find(id);
  if (found == m_entries.end()) return;
  Entry& entry = found->second;
  entry.m_interval = seconds;
  entry.m_repeat = repeat;
  entry.m_delay = delay;
  entry.m_elapsed = 0;
  ++entry.m_armed;
}

void Scheduler::Step(double seconds) {
  std::vector<int> ids;  // copied first, so that schedules added by a callback start in the next frame
  for (const auto& [id, entry] : m_entries) ids.push_back(id);
  for (int id : ids) Run(id, seconds);
}

void Scheduler::Run(int id, double seconds) {
  auto found = m_entries.find(id);
  if (found == m_entries.end() || found->second.m_paused) return;
  found->second.m_elapsed += seconds;
  // After a long frame, all calls that were due in it are made, so that callbacks that count their calls stay right.
  while (found != m_entries.end()) {
    Entry& entry = found->second;
    const double due = entry.m_delay + entry.m_interval;
    constexpr double kRounding = 1e-9;  // 60 frames of 1/60 s must add up to a second
    if (entry.m_elapsed + kRounding < due) return;

    // After a long sleep, an endless schedule makes a single call with the total time instead of all missed calls.
    constexpr int kOneByOne = 100;
    const bool slept = entry.m_repeat < 0 && entry.m_elapsed > kOneByOne * due;
    const double passed = entry.m_interval <= 0 ? entry.m_elapsed
                          : slept               ? entry.m_elapsed - std::fmod(entry.m_elapsed, entry.m_interval)
                                                : due;
    entry.m_elapsed -= passed;
    entry.m_delay = 0;
    const bool last = entry.m_repeat == 0;
    if (entry.m_repeat > 0) --entry.m_repeat;
    const int armed = entry.m_armed;
    const bool everyFrame = entry.m_interval <= 0;
    const Scheduled operation = entry.m_operation;  // a copy: the callback may remove its own schedule
    operation(passed);

    found = m_entries.find(id);
    if (found == m_entries.end()) return;
    if (found->second.m_armed != armed) return;
    if (last) {
      m_entries.erase(found);
      return;
    }
    if (everyFrame) return;
  }
}

}  // namespace zgame
