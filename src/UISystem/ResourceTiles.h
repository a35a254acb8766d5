#pragma once
#include <map>
#include <string>
#include <string_view>

// The tiles of the world map where armies gather resources.
extern const std::map<int, std::string_view> g_WildResTileStructureName;  // text keys by type of tile

// Returns the animation of a tile where armies can gather resources (TILE_...), or "" for other tiles. `demon` is for tiles
// that monsters occupy, `small` for the far view. Some tiles look different in water.
std::string WorldMap_GetResShowAnimType(int tileType, bool demon, bool small, bool inWater);
