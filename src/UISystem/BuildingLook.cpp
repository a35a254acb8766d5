/*
 * Gives the name and icon of a city building for its type number. Names come from the building
 * table and are cached after the first lookup, while icons are chosen by a fixed switch with a
 * fallback for statues.
 */
#include "UISystem/BuildingLook.h"

#include <map>

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "host/Kept.h"

// Holds translated names, so CommUIFunc_ClearCacheInfo must run when the language changes, or the
// old texts remain.
static Kept<std::map<int, std::string>> g_CommUIFunc_MainCityBuildingName;

std::string CommUIFunc_GetCityBuildingNameByType(int buildingType) {
  const auto known = g_CommUIFunc_MainCityBuildingName->find(buildingType);
  if (known != g_CommUIFunc_MainCityBuildingName->end()) return known->second;
  const zgame::DataRow building = GetGameData(DataFileCityBuildingData, buildingType, 1);
  // A type without a row isn't cached, so the next call looks it up again.
  if (!building) return "";
  return (*g_CommUIFunc_MainCityBuildingName)[buildingType] = GetGameTextChar(building.GetChar("Name"));
}
void CommUIFunc_ClearCacheInfo() { g_CommUIFunc_MainCityBuildingName->clear(); }

const char* Util_GetBuildingIconByType(int buildingType) {
  switch (buildingType) {
    case MainCity_Type_Agora: return "icon_U_Market.png";
    case MainCity_Type_ArcheryRange: return "icon_Build_ArcheryRange.png";
    case MainCity_Type_Arena: return "icon_Build_NewArena.png";
    case MainCity_Type_Barracks: return "icon_Build_Barrack.png";
    case MainCity_Type_BathHouse: return "icon_Build_BathHouse.png";
    case MainCity_Type_Dock: return "icon_Build_Dock.png";
    case MainCity_Type_Granary: return "icon_Build_Granary.png";
    case MainCity_Type_Hospital: return "icon_Hospital.png";
    case MainCity_Type_Library: return "icon_Build_Library.png";
    case MainCity_Type_Market: return "icon_Build_Market.png";
    case MainCity_Type_Senate: return "icon_Build_Senate.png";
    case MainCity_Type_SiegeWorkshop: return "icon_Build_SiegeWorkshop.png";
    case MainCity_Type_Stable: return "icon_Build_Stable.png";
    case MainCity_Type_Temple: return "icon_Build_temple.png";
    case MainCity_Type_Tower: return "icon_Build_Tower.png";
    case MainCity_Type_Trade: return "icon_Build_TradingPost.png";
    case MainCity_Type_Walls: return "icon_Build_Wall.png";
    case MainCity_Type_Treater: return "icon_Build_Theater.png";
    // The file names don't always match the types: the dungeon uses the picture named Arena, while
    // the arena has NewArena.
    case MainCity_Type_Dungeon: return "icon_Build_Arena.png";
    case MainCity_Type_Shelter: return "icon_Build_Shelter.png";
    case MainCity_Type_ArtGallery: return "icon_Build_ArtGallery.png";
    case MainCity_Type_DiamondHole: return "icon_Build_DiamondsBank.png";
    case MainCity_Type_TitanHospital: return "icon_Build_RepairDepot.png";
  }
  constexpr int kFirstStatue = 50, kLastStatue = 55;  // there are more in the table of statues
  // This runs only for types that the switch doesn't handle. Types 50 to 55 count as statues
  // without a table lookup; type 56 does so only if the table of statues has a row for it.
  // Everything else gets an empty name, not a null pointer.
  const bool isStatue =
      (buildingType >= kFirstStatue && buildingType <= kLastStatue) || GetGameData(DataFileStatue, buildingType);
  return isStatue ? "icon_Build_Statue.png" : "";
}
