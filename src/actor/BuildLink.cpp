/*
 * Works out which building the player has to build or upgrade before a given one can be built. The
 * prerequisites come from the level 1 rows of the building table and are cached by type on first
 * use. The search starts at the requested type and follows the first unmet requirement from
 * building to building, until it reaches one that already stands or whose requirements are all
 * met.
 */
#include "actor/BuildLink.h"

#include <map>

#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "UISystem/Widgets.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/Kept.h"

namespace {
const int m_tableBuildingBuildQueue[] = {
    MainCity_Type_Agora,     MainCity_Type_ArcheryRange, MainCity_Type_Arena,   MainCity_Type_Barracks,
    MainCity_Type_BathHouse, MainCity_Type_Dock,         MainCity_Type_Granary, MainCity_Type_Hospital,
    MainCity_Type_Library,   MainCity_Type_Market,       MainCity_Type_Senate,  MainCity_Type_SiegeWorkshop,
    MainCity_Type_Stable,    MainCity_Type_Station,      MainCity_Type_Temple,  MainCity_Type_Tower,
    MainCity_Type_Trade,     MainCity_Type_Walls,        MainCity_Type_Treater, MainCity_Type_Dungeon,
    MainCity_Type_Shelter,   MainCity_Type_ArtGallery,
};

// The buildings that a new building requires, by its type. Read from the building table on first use.
Kept<std::map<int, std::vector<BuildingLevel>>> m_tableBuildingBuildLink;

// An empty map means the table hasn't been read yet. Slots with type or level 0 are dropped, so a
// type without requirements gets no entry.
void MainCityBuilding_InitBuildingBuildLinkData() {
  if (!m_tableBuildingBuildLink->empty()) return;
  for (int type : m_tableBuildingBuildQueue) {
    for (const BuildingLevel& needed : GetNeededBuildings(GetGameData(DataFileCityBuildingData, type, 1))) {
      if (needed.type > 0 && needed.level > 0) (*m_tableBuildingBuildLink)[type].push_back(needed);
    }
  }
}

zgame::CZGBaseData Building(int type) { return GetAccountData().GetBuildingInfoByType(type); }
}  // namespace

std::array<BuildingLevel, 2> GetNeededBuildings(const zgame::DataRow& row) {
  return {{{row.GetInt("INT_PreBuild1Type"), row.GetInt("INT_PreBuild1Level")},
           {row.GetInt("INT_PreBuild2Type"), row.GetInt("INT_PreBuild2Level")}}};
}

// Looks up with find instead of [], so asking for an unknown type adds nothing to the cache. The
// result refers to the cache or to the static empty list, not to a copy.
const std::vector<BuildingLevel>& MainCityBuilding_GetPerBuildingLinkData(int buildingType) {
  static const std::vector<BuildingLevel> none;
  MainCityBuilding_InitBuildingBuildLinkData();
  const auto found = m_tableBuildingBuildLink->find(buildingType);
  return found == m_tableBuildingBuildLink->end() ? none : found->second;
}

// Example: A isn't built and needs B at level 3, but B stands at level 2. The first step moves on
// to B, the second finds it built and returns can = false with next = {B, 2}.
CanBuild MainCityBuilding_CanBuildOrLvup(int buildingType) {
  // The limit ends the search if two buildings require each other.
  int type = buildingType;
  for (size_t step = 0; type > 0 && step <= std::size(m_tableBuildingBuildQueue); ++step) {
    // A standing building ends the search with its current level. If it is the requested one, can
    // is true without a look at the requirements of its next level.
    if (const zgame::CZGBaseData building = Building(type))
      return {type == buildingType, {type, building.GetSubParam().GetInt("Level")}};
    const auto& needed = MainCityBuilding_GetPerBuildingLinkData(type);
    const auto missing = std::find_if(needed.begin(), needed.end(), [](const BuildingLevel& need) {
      const zgame::CZGBaseData building = Building(need.type);
      return !building || building.GetSubParam().GetInt("Level") < need.level;
    });
    if (missing == needed.end()) return {type == buildingType, {type, 0}};
    type = missing->type;
  }
  // Reached if the type isn't positive or the requirements run in a circle; next then has type 0.
  return {};
}
