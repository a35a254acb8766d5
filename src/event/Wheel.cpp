#include "event/Wheel.h"

#include <cmath>

#include "UISystem/Effect.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/Draws.h"
#include "event/Event.h"

namespace {
constexpr std::string_view kRuns = "UI_turntable.bin", kWins = "UI_turntable_2.bin", kRests = "UI_turntable_3.bin";
constexpr int kLock = 3112;
constexpr double kLongest = 30;  // seconds that a draw and its spin may take

struct State {
  DrawGate m_gate;
  int m_schedule = 0;  // of the spin's next step
} state;

struct Spin {
  Page page;
  std::vector<int> way;
  double length;  // seconds
  Action ended;
  int64_t began = GetCurrServerTime();

  // The first steps come fast, the last ones slowly.
  double TimeOf(size_t step) const {
    return length * (1 - std::sqrt(1 - static_cast<double>(step) / static_cast<double>(way.size())));
  }
};

// One effect at a time shows where the light is.
zgame::Particle Light(const Page& page, int place, std::string_view effect) {
  const Node light = UI_GetNode(page, "Light");
  light.setPosition(UI_GetNode(page, "Prize" + std::to_string(place)).getPosition());
  for (const Node& other : light.getChildren()) other.setVisible(false);
  const zgame::Particle shown = UI_PlayEffect(light, effect);
  shown.setVisible(true);
  return shown;
}

void End(const Spin& spin) {
  WaitingConnnect_End(kLock);
  state.m_gate.Ended();
  if (spin.page) {
    const auto rest = [page = spin.page, place = spin.way.back()] { Wheel_Rest(page, place); };
    Light(spin.page, spin.way.back(), kWins).AddParticleEndEvent(rest);
  }
  spin.ended();
}

void Go(const Spin& spin, size_t step);

void GoAt(const Spin& spin, size_t step, double time) {
  const double passed = static_cast<double>(GetCurrServerTime() - spin.began) / 1000;
  state.m_schedule = AddSchedule([=] { Go(spin, step); }, time - passed, 0);
}

void Go(const Spin& spin, size_t step) {
  constexpr double kRest = 0.3;
  if (!spin.page || step > spin.way.size()) return End(spin);
  Light(spin.page, spin.way[step - 1], kRuns);
  GoAt(spin, step + 1, step < spin.way.size() ? spin.TimeOf(step + 1) : spin.length + kRest);
}
}  // namespace

void Wheel_Rest(const Page& page, int place) {
  if (page) Light(page, place, kRests);
}

void Wheel_Draw(const Action& request) {
  if (!state.m_gate.Allow(1, kLongest)) return;
  WaitingConnnect_Start();
  request();
}
bool Wheel_IsDrawn() { return !state.m_gate.IsFree(); }

void Wheel_Spin(const Page& page, std::vector<int> way, double pause, Action ended) {
  WaitingConnnect_Start(kLongest, {.hidden = true, .lock = kLock});
  const double length = pause * static_cast<double>(way.size());
  const Spin spin{page, std::move(way), length, std::move(ended)};
  GoAt(spin, 1, spin.TimeOf(1));
}

void Wheel_GetMore(const Page& page, int packEvent) {
  if (!Event_HasEventByType(packEvent)) return Tip("LC_ALERT_SIGNIN_IS_OVER");
  UI_ClosePageLayerByName(page.getName());
  Event_GotoByType(packEvent);
}

MODULE(Events, Wheel) {
  RemoveSchedule(state.m_schedule);
  state = {};
}
