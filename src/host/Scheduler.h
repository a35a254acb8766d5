#pragma once
#include <concepts>
#include <functional>
#include <map>

namespace zgame {

// A scheduled callback. It takes no argument, or the seconds since its last call as a `double`. Any other argument type
// doesn't compile, even if a `double` could be converted to it.
class Scheduled {
  struct Seconds {
    template <std::same_as<double> T>
    operator T() const;
  };

 public:
  Scheduled() = default;
  template <class Operation>
  Scheduled(Operation operation) requires(!std::same_as<std::remove_cvref_t<Operation>, Scheduled> &&
                                          (std::invocable<Operation&> || std::invocable<Operation&, Seconds>)) {
    if constexpr (std::invocable<Operation&>) {
      m_run = [operation = std::move(operation)](double) mutable { std::invoke(operation); };
    } else {
      m_run = std::move(operation);
    }
  }

  explicit operator bool() const { return m_run != nullptr; }
  void operator()(double seconds) const { m_run(seconds); }

 private:
  std::function<void(double)> m_run;
};

// Calls functions after a delay or at intervals, measured in frame time. IDs are never reused, so an old ID has no effect.
class Scheduler {
 public:
  // Returns the ID of the schedule. repeat -1: runs until it is removed; n: runs n + 1 times.
  int scheduleScriptFunc(Scheduled operation, double seconds, int repeat = -1, bool paused = false);
  void unscheduleScriptEntry(int id);
  void resetScheduleScriptEntry(int id, double seconds, int repeat, double delay);

  void Step(double seconds);
  size_t Count() const { return m_entries.size(); }

 private:
  struct Entry {
    Scheduled m_operation;
    double m_interval = 0, m_elapsed = 0, m_delay = 0;
    int m_repeat = -1;
    bool m_paused = false;
    int m_armed = 0;  // counts the restarts: a schedule that its own callback has restarted must not end
  };
  void Run(int id, double seconds);

  std::map<int, Entry> m_entries;
  int m_lastId = 0;
};

}  // namespace zgame
