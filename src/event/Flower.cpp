/*
 * Holds a global list of numbers that EventFlower_Load empties.
 */
#include "event/Flower.h"

std::vector<int> g_flowerTitleTab;

void EventFlower_Load() { g_flowerTitleTab.clear(); }
