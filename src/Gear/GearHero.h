#pragma once
#include "Gear/GodLevel.h"

// The page of the god hero, the hero who wears the player's gear. next: also opens the talents (1), the list of the forge
// (2) or the storeroom (3).
void GearHero_OpenPage(int next = 0);
void GearHero_Refresh();

// The page on which the player chooses the god hero.
void GearHero_ChangeHero(int heroID);  // heroID: the current god hero
void GearHero_ChangeHeroRefresh();

extern bool m_runeguide;  // true: GearHero_OpenPage also opens a helmet and highlights its first rune hole, once
