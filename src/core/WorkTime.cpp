/*
 * Scales the time of a table row: 100 s, `count` 3 and `saved` 0.2 give 240.
 */
#include "core/WorkTime.h"

#include <cmath>

#include "host/DataManager.h"

int64_t WorkTime(const zgame::DataRow& work, double saved, int64_t count) {
  return std::llround(static_cast<double>(work.GetInt64("INT_Time") * count) * (1 - std::clamp(saved, 0.0, 1.0)));
}
