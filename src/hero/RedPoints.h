#pragma once
#include "hero/HeroList.h"

// Red dots show that a hero can be improved. They are on the tabs of the hero's page (1 equipment and level, 2 skills, 3
// quality, military rank and awakening), on the hero's row in the hall and on the buttons that open the hall.
bool Hero_Hall_IsOneHeroTabShowRedPoint(const HeroRecord& hero, int tab);
bool Hero_Hall_IsOneHeroShowRedPoint(const HeroRecord& hero);
bool Hero_Hall_IsAllHerosShowRedPoint();  // returns whether any hero can be improved or composed

void Hero_Hall_RedPointUpdateCallback();  // refreshes the red dots on the buttons that open the hall
