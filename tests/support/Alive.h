#pragma once
#include <malloc.h>

#include <algorithm>
#include <array>
#include <ostream>
#include <vector>

#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/TimerManager.h"
#include "host/WidgetData.h"

// How many objects of each kind exist at one moment.
struct Alive {
  static constexpr const char* kKinds[] = {"schedules", "timers", "widgets", "handlers"};
  std::array<size_t, 4> counts;

  static Alive Now() {
    return {{GetGameLogicManager().getScheduler()->Count(), GetTimerManager().Count(), zgame::WidgetCount(),
             zgame::ClientSinkCallbackMgr::GetInstance().Count()}};
  }
  bool operator==(const Alive&) const = default;
};
inline std::ostream& operator<<(std::ostream& out, const Alive& alive) {
  for (size_t kind = 0; kind < alive.counts.size(); ++kind) out << alive.counts[kind] << ' ' << Alive::kKinds[kind] << ' ';
  return out;
}

// Returns the kinds of objects whose number grew each time. Other numbers go up and down while the city is running.
inline std::string Growing(const std::vector<Alive>& times) {
  std::string growing;
  for (size_t kind = 0; kind < std::size(Alive::kKinds); ++kind) {
    const auto isNoMore = [kind](const Alive& a, const Alive& b) { return b.counts[kind] <= a.counts[kind]; };
    if (times.size() > 1 && std::ranges::adjacent_find(times, isNoMore) == times.end()) growing += Alive::kKinds[kind];
  }
  return growing;
}

// Bytes by which the memory may grow, because the log fills up and a test keeps its requests.
constexpr size_t kLogs = 2 << 20;
inline size_t Memory() { return mallinfo2().uordblks; }
