#pragma once
#include <cstdint>

namespace zgame {
class DataRow;
}

// How many seconds a building, a research or so many soldiers take, by their row. A bonus saves a part of them: 0.2 is a
// fifth. Pages tell what a server then gives.
int64_t WorkTime(const zgame::DataRow& work, double saved, int64_t count = 1);
