#pragma once
#include <map>

#include "host/Kept.h"

// The items that are pieces of a hero, both ways: hero to item, item to hero.
extern Kept<std::map<int, int>> g_hero_Pieces, g_hero_PiecesReverse;
void Hero_InitHeroPieces();
bool AccountData_IsHeroPieces(int itemId);
