#pragma once
#include "hero/HeroList.h"

// The page that shows a hero's portrait in full size.
void Hero_ShowBigCard(const protocol::BaseHero& hero);
void Hero_Detail_ShowBigCard(int heroID);  // for one of the player's heroes
