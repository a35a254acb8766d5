#pragma once
#include <map>
#include <string>
#include <string_view>

extern const std::map<int, std::string_view> g_WildResTileStructureName;  // text keys by kind of tile

// The animation of a tile that can be gathered from (TILE_...); "" for any other. Monsters may hold it, a small one stands
// for it in the far view, and in the sea some look different.
std::string WorldMap_GetResShowAnimType(int tileType, bool demon, bool small, bool inWater);
