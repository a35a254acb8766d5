#pragma once
#include "hero/HeroList.h"

// A red point tells that a hero can grow: on a tab of his page (1 equipment, 2 skills, 3 quality and rank), on himself, on
// the buttons that lead to the heroes.
bool Hero_Hall_IsOneHeroTabShowRedPoint(const HeroRecord& hero, int tab);
bool Hero_Hall_IsOneHeroShowRedPoint(const HeroRecord& hero);
bool Hero_Hall_IsAllHerosShowRedPoint();  // also when one can be composed

void Hero_Hall_RedPointUpdateCallback();  // heroes have changed, or what they grow with
