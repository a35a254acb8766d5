#pragma once
#include "hero/HeroList.h"

// A hero's portrait over the whole screen.
void Hero_ShowBigCard(const protocol::BaseHero& hero);
void Hero_Detail_ShowBigCard(int heroID);  // of one that the player owns
