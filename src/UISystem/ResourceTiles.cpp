/*
 * Holds the text keys of five resource tiles and composes the names of tile animations. NameOf
 * supplies the base name, and WorldMap_GetResShowAnimType adds a prefix for the far view or
 * monsters, or a suffix for water.
 */
#include "UISystem/ResourceTiles.h"

#include "Enum/Tile.h"

// Types outside these five, such as TILE_ARENA, have no entry, so a lookup can fail.
const std::map<int, std::string_view> g_WildResTileStructureName = {{TILE_FARM, "LC_MAP_Tile_1"},
                                                                    {TILE_LOGGINGCAMP, "LC_MAP_Tile_2"},
                                                                    {TILE_MINECAMP, "LC_MAP_Tile_4"},
                                                                    {TILE_THEATRE, "LC_MAP_Tile_5"},
                                                                    {TILE_DIAMOND_MINE, "LC_MAP_Tile_6"}};

static std::string NameOf(int tileType) {
  switch (tileType) {
    case TILE_FARM: return "Farm";
    case TILE_LOGGINGCAMP: return "Forest";
    case TILE_MINECAMP: return "Mine";
    case TILE_THEATRE: return "Caravan";
    case TILE_DIAMOND_MINE: return "Dimond_mine";
    case TILE_BARRACKS: return "Damaged_Barrack";
    case TILE_ARCHERY_RANGE: return "Abandoned_ArcheryRange";
    case TILE_STABLE: return "Battered_Stable";
    case TILE_SIEGE_WORKSHOP: return "Collapsed_SiegeWorkshop";
    case TILE_ARENA: return "Private_Arena";
    case TILE_NEST: return "Training_Camp";
    case TILE_ALTAR: return "Ancient_Altar";
    default: return "";
  }
}

// All other tiles look the same in water.
static bool HasWaterLook(int tileType) {
  return tileType == TILE_FARM || tileType == TILE_LOGGINGCAMP || tileType == TILE_MINECAMP || tileType == TILE_THEATRE;
}

std::string WorldMap_GetResShowAnimType(int tileType, bool demon, bool small, bool inWater) {
  const std::string name = NameOf(tileType);
  // Returns before anything is added; otherwise an unknown tile would yield "Small_" instead of
  // "".
  if (name.empty()) return name;
  // Water matters only in the near view, where it takes precedence over `demon`: a farm in water
  // is "Farm_water" with or without monsters. In the far view the same farm is "Small_Farm" or
  // "Small_Demon_Farm".
  if (inWater && !small) return name + (HasWaterLook(tileType) ? "_water" : "");
  return (small ? "Small_" : "") + std::string(demon ? "Demon_" : "") + name;
}
