#pragma once
#include <vector>

#include "host/Held.h"

namespace protocol {
class BaseHero;
}

// The player's heroes as the server told them last, in its order.
extern std::vector<Held<protocol::BaseHero>> g_heroList;
Held<protocol::BaseHero> Hero_GetHeroByID(int heroId);  // empty for one that he doesn't own

int Hero_Hall_GetHeroTrainRank(int heroId);  // by his best trained attribute; 1 at least

