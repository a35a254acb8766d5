#pragma once
#include <cstdint>

namespace zgame {

// Device time advances only at the start of a frame, so all code that runs in the frame reads the same time.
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
