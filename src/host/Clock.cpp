/*
 * Keeps the device time, the offset of the server time and the random generator in one shared
 * state. The system clock isn't read here, so time moves only through Clock_Set and Clock_Step.
 */
#include "host/Clock.h"

#include <algorithm>
#include <random>

#include "host/Kept.h"

namespace zgame {
namespace {
struct Clock {
  double m_device = 0;  // milliseconds, with fractions
  int64_t m_offset = 0;
  std::mt19937 m_random{1};
};
Kept<Clock>& State() {
  static Kept<Clock> clock;
  return clock;
}
}  // namespace

int64_t DeviceTime() { return static_cast<int64_t>(State()->m_device); }
int64_t ServerTime() { return DeviceTime() + State()->m_offset; }
void SetServerTime(int64_t milliseconds) {
  constexpr int64_t kYear10000 = 253'402'300'800'000;  // dates have at most four-digit years
  // With a device time of 1000, setting 5000 stores the offset 4000; one second later the server
  // time is 6000.
  State()->m_offset = std::clamp<int64_t>(milliseconds, 0, kYear10000) - DeviceTime();
}

void Clock_Set(int64_t deviceMilliseconds) { State()->m_device = static_cast<double>(deviceMilliseconds); }
void Clock_Step(double seconds) { State()->m_device += seconds * 1000; }

void SeedRandom(uint32_t seed) { State()->m_random.seed(seed); }
int Random(int from, int to) { return std::uniform_int_distribution<int>(from, to)(State()->m_random); }
double RandomPart() { return std::uniform_real_distribution<double>()(State()->m_random); }

}  // namespace zgame
