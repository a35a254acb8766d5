#pragma once
#include <map>

#include "host/Kept.h"

// The items that are fragments of heroes: item ID by hero ID, and hero ID by item ID.
extern Kept<std::map<int, int>> g_hero_Pieces, g_hero_PiecesReverse;
void Hero_InitHeroPieces();
bool AccountData_IsHeroPieces(int itemId);
