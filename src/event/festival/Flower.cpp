#include "event/festival/Flower.h"

#include "core/Module.h"

std::vector<int> g_flowerTitleTab;

MODULE(Events, EventFlower) { g_flowerTitleTab.clear(); }
