#include "core/Frame.h"

#include <algorithm>
#include <map>

#include "core/Module.h"
#include "core/Time.h"
#include "host/Kept.h"

namespace {
struct Step {
  std::function<void(double seconds)> run;
  int64_t interval;
};
Kept<std::map<FramePlace, Step>> steps;
Kept<std::map<std::pair<int, FramePlace>, std::function<void()>>> stateSteps;

std::map<FramePlace, int64_t> lastRuns;  // server time in ms when each step with an interval last ran
}  // namespace

// try_emplace: a step may end the session, which initializes all modules again. The running step must not be replaced then.
void Frame_On(FramePlace place, int64_t interval, std::function<void(double seconds)> step) {
  steps->try_emplace(place, std::move(step), interval);
}
void Frame_InStates(std::initializer_list<int> states, FramePlace place, std::function<void()> step) {
  for (const int state : states) stateSteps->try_emplace({state, place}, step);
}

void Frame_RunState(int state) {
  for (auto step = stateSteps->lower_bound({state, {}}); step != stateSteps->end() && step->first.first == state; ++step)
    step->second();
}

void Frame_Run(double seconds) {
  const int64_t now = GetCurrServerTime();
  for (const auto& [place, step] : *steps)
    if (!step.interval || Frame_IsDue(lastRuns[place], now, step.interval)) step.run(seconds);
}

bool Frame_IsDue(int64_t& last, int64_t now, int64_t interval) {
  last = std::min(last, now);
  if (now - last < interval) return false;
  last = now;
  return true;
}

MODULE(Core, Frame) { lastRuns.clear(); }
