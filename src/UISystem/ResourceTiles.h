#pragma once
#include <map>
#include <string>
#include <string_view>

// Names and animations of the resource tiles on the world map.
extern const std::map<int, std::string_view> g_WildResTileStructureName;  // text keys by type of tile

// Returns the animation of a resource tile (TILE_...), or "" if it has none. `demon` is for tiles that monsters occupy,
// `small` for the far view. Some tiles look different in water.
std::string WorldMap_GetResShowAnimType(int tileType, bool demon, bool small, bool inWater);
