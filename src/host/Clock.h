#pragma once
#include <cstdint>

namespace zgame {

// Time moves in whole frames: everything that runs in one frame reads the same time.
int64_t DeviceTime();  // milliseconds since the epoch
int64_t ServerTime();  // the device's, plus the offset that the server's last word on the time gave
void SetServerTime(int64_t milliseconds);

void Clock_Set(int64_t deviceMilliseconds);
void Clock_Step(double seconds);

// The one source of chance, so that a run can be played again.
void SeedRandom(uint32_t seed);
int Random(int from, int to);  // both ends included
double RandomPart();           // 0 up to, but not, 1

}  // namespace zgame
