#pragma once
#include <cstdint>

namespace zgame {

// Time advances only between frames: all code that runs in a frame reads the same time.
int64_t DeviceTime();  // milliseconds since the epoch
int64_t ServerTime();  // the device time plus an offset, which SetServerTime sets
void SetServerTime(int64_t milliseconds);

void Clock_Set(int64_t deviceMilliseconds);
void Clock_Step(double seconds);

// The only random generator. With the same seed, a game runs the same way again.
void SeedRandom(uint32_t seed);
int Random(int from, int to);  // including `from` and `to`
double RandomPart();           // at least 0, less than 1

}  // namespace zgame
