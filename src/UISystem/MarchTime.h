#pragma once
#include <cstdint>
#include <vector>

// How long a march that only carries resources takes, in milliseconds. The speed is in tiles a second, the factor in
// percent of it.
int64_t CommUIFunc_calcMarchTimeBySpeed(int fromX, int fromY, int toX, int toY, double factor, double speed);

// For a building on the map to which lords carry one kind of resource.
double ResourcesArriveIn(int x, int y);       // seconds, from the player's city
std::vector<int> ResourcesBut(int resource);  // what the page for it hides; nothing for a kind that no city makes
