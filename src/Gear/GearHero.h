#pragma once
#include "Gear/GodLevel.h"

// The gear page of the god hero. It can go on to another page at once: 1 the talents, 2 the forge, 3 the storeroom.
void GearHero_OpenPage(int next = 0);
void GearHero_Refresh();

// Who he is.
void GearHero_ChangeHero(int heroID);  // the one whom he is now
void GearHero_ChangeHeroRefresh();

extern bool m_runeguide;  // the page leads the player to the first hole for a rune, once
