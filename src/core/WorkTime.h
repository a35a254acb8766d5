#pragma once
#include <cstdint>

namespace zgame {
class DataRow;
}

// Returns how many seconds a construction or research takes, or the training or healing of `count` soldiers. `work` is its
// table row. `saved` is the share that bonuses save, such as 0.2. Pages and the practice server both use this function, so
// that they agree.
int64_t WorkTime(const zgame::DataRow& work, double saved, int64_t count = 1);
