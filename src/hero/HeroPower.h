#pragma once
#include <cstdint>

#include "hero/HeroList.h"

// The power of heroes, and the number of troops that they lead.

int64_t Hero_Hall_GetHeroPower(const HeroRecord& hero);  // depends also on the attack and defense rates of the troops

// Return how many troops can go on a march of this type (SEND_TYPE_...). `withHero` adds those for the hero's military rank,
// `barbarians` those for a march against barbarians.
int64_t Hero_Hall_GetMaxSendSoldierNum(int heroID = 0, int sendType = -1, bool withHero = true, bool barbarians = false);
int64_t Hero_Hall_GetArenaMaxSendSoldierNum(int heroID = 0, int sendType = -1, bool withHero = true);
