#pragma once
#include <cstdint>

#include "hero/HeroList.h"

// The power of heroes, and the number of troops that they lead.

int64_t Hero_Hall_GetHeroPower(const HeroRecord& hero);  // depends on the attributes and the army's bonuses

// Return how many troops a hero can lead on a march of this type (SEND_TYPE_...). `withHero` adds the troops for the hero's
// rank.
int64_t Hero_Hall_GetMaxSendSoldierNum(int heroID = 0, int sendType = -1, bool withHero = true, bool barbarians = false);
int64_t Hero_Hall_GetArenaMaxSendSoldierNum(int heroID = 0, int sendType = -1, bool withHero = true);
