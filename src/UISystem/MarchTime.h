#pragma once
#include <cstdint>
#include <vector>

// Returns how long a march takes, in milliseconds. `speed` is in tiles per second, and `factor` scales it in percent. A
// march to a temple or to the area of the royal city takes RUIN_DELAY_PARAM times as long.
int64_t CommUIFunc_calcMarchTimeBySpeed(int fromX, int fromY, int toX, int toY, double factor, double speed);

// For buildings on the map to which players send one kind of resource.
double ResourcesArriveIn(int x, int y);  // seconds for a transport from the player's city
// Returns the city's other resources, which the transport page hides, or none if the city doesn't produce `resource`.
std::vector<int> ResourcesBut(int resource);
