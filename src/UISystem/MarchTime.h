#pragma once
#include <cstdint>

// How long a march that only carries resources takes, in milliseconds. The speed is in tiles a second, the factor in
// percent of it.
int64_t CommUIFunc_calcMarchTimeBySpeed(int fromX, int fromY, int toX, int toY, double factor, double speed);
