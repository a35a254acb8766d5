#pragma once
#include <concepts>
#include <functional>
#include <map>

namespace zgame {

// What a schedule runs: an operation without arguments, or one that takes the seconds since its last run as a double.
// One that takes anything a double merely converts to does not compile.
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

// Counts frame time. An ID is never used twice, so a spent one touches nothing.
class Scheduler {
 public:
  // repeat -1 runs until removed, n runs n + 1 times.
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
    int m_armed = 0;  // how often it was armed: a run that arms its own schedule again must not end it
  };
  void Run(int id, double seconds);

  std::map<int, Entry> m_entries;
  int m_lastId = 0;
};

}  // namespace zgame
