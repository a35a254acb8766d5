/*
 * Moves a light over the prizes of a wheel, slower and slower, until it stops at the last place of
 * the way. Wheel_Spin stores the spin in `state` and schedules the first step. Each Wheel_GoNext
 * moves the light and schedules the next step, and Wheel_End shows the win and calls `ended`.
 * There is one spin at a time, and touches stay locked while it runs.
 */
#include "event/Wheel.h"

#include <cmath>
#include <optional>

#include "UISystem/Effect.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/Draws.h"
#include "event/Event.h"

namespace {
constexpr Numbered<std::string_view, 3> kLights{{"UI_turntable.bin", "UI_turntable_2.bin", "UI_turntable_3.bin"}};
constexpr int kLock = 3112;
constexpr double kLongest = 30;  // seconds until touches are unlocked in any case

struct Spin {
  Page page;
  // Places in the order of the light. The last one is the prize, so the way must not be empty.
  std::vector<int> way;
  double length;  // seconds
  Action ended;
  size_t step = 0;  // number of steps that the light has taken
  int64_t began = GetCurrServerTime();

  // Returns when the light takes a step, in seconds after the start. The first steps are fast, the last ones slow.
  double TimeOf(size_t next) const {
    constexpr double kRest = 0.3;
    if (next > way.size()) return length + kRest;
    return length * (1 - std::sqrt(1 - static_cast<double>(next) / static_cast<double>(way.size())));
  }
};

struct State {
  std::optional<Spin> m_spin;
  int m_schedule = 0;  // for the next step
} state;

// Shows the light with this effect and hides its other effects.
zgame::Particle Light(const Page& page, int effect) {
  const Node light = UI_GetNode(page, "Light");
  for (const Node& other : light.getChildren()) other.setVisible(false);
  const zgame::Particle shown = (effect == kLightWins ? UI_PlayEffect : UI_LastingEffect)(light, kLights[effect], 1);
  shown.setVisible(true);
  return shown;
}
zgame::Particle LightAt(const Page& page, int place, int effect) {
  UI_GetNode(page, "Light").setPosition(UI_GetNode(page, "Prize" + std::to_string(place)).getPosition());
  return Light(page, effect);
}

void AwaitNext() {
  // Measured from the start of the spin, so a late step doesn't delay the following ones.
  const double passed = static_cast<double>(GetCurrServerTime() - state.m_spin->began) / 1000;
  state.m_schedule = AddSchedule([] { Wheel_GoNext(); }, state.m_spin->TimeOf(state.m_spin->step + 1) - passed, 0);
}
}  // namespace

void Wheel_Rest(const Page& page, int place) {
  if (page) LightAt(page, place, kLightRests);
}
void Wheel_ShowLight(const Page& page, int effect) {
  if (page && !kLights[effect].empty()) Light(page, effect);
}

bool Wheel_IsDrawn() { return Draw_IsAwaited() || state.m_spin; }

void Wheel_Spin(const Page& page, std::vector<int> way, double pause, Action ended) {
  // Finishes a running spin first, so its `ended` is still called and its lock released.
  Wheel_End();
  WaitingConnnect_Start(kLongest, {.hidden = true, .lock = kLock});
  // Must be calculated before `way` is moved into the spin.
  const double length = pause * static_cast<double>(way.size());
  state.m_spin = {page, std::move(way), length, std::move(ended)};
  AwaitNext();
}

void Wheel_GoNext() {
  if (!state.m_spin) return;
  RemoveSchedule(state.m_schedule);
  Spin& spin = *state.m_spin;
  // Also ends the spin early if the page is gone.
  if (!spin.page || spin.step == spin.way.size()) return Wheel_End();
  LightAt(spin.page, spin.way[spin.step++], kLightRuns);
  AwaitNext();
}

void Wheel_End() {
  if (!state.m_spin) return;
  RemoveSchedule(state.m_schedule);
  // Empties the state before `ended` runs, so that `ended` can start another spin.
  const Spin spin = *std::exchange(state.m_spin, {});
  WaitingConnnect_End(kLock);
  if (spin.page) {
    // Copies the page and the place, because the effect ends after this function has returned.
    const auto rest = [page = spin.page, place = spin.way.back()] { Wheel_Rest(page, place); };
    LightAt(spin.page, spin.way.back(), kLightWins).AddParticleEndEvent(rest);
  }
  // Called even without a page, so the caller can rely on it.
  spin.ended();
}

void Wheel_GetMore(const Page& page, int packEvent) {
  if (!Event_HasEventByType(packEvent)) return Tip("LC_ALERT_SIGNIN_IS_OVER");
  UI_ClosePageLayerByName(page.getName());
  Event_GotoByType(packEvent);
}

MODULE(Events, Wheel) {
  // Removed before the reset, which would lose its number. A running spin is dropped without
  // calling `ended`.
  RemoveSchedule(state.m_schedule);
  state = {};
}
