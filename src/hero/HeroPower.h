#pragma once
#include <cstdint>

#include "hero/HeroList.h"

int64_t Hero_Hall_GetHeroPower(const HeroRecord& hero);  // his attributes, with what the army's rates make of them
int64_t Hero_PowerAt(const HeroRecord& hero, double attackRate, double defenceRate);  // in percent

// The troops that a hero leads, by the kind of march (SEND_TYPE_). Without him, what any march may take.
int64_t Hero_Hall_GetMaxSendSoldierNum(int heroID = 0, int sendType = -1, bool withHero = true, bool barbarians = false);
int64_t Hero_Hall_GetArenaMaxSendSoldierNum(int heroID = 0, int sendType = -1, bool withHero = true);
