#pragma once
#include <array>
#include <vector>

namespace zgame {
class DataRow;
}

// Finds out which building the player must build or upgrade first.
struct BuildingLevel {
  int type = 0, level = 0;
  bool operator==(const BuildingLevel&) const = default;
};
// The requirements in a row of the building table; type 0 for none.
std::array<BuildingLevel, 2> GetNeededBuildings(const zgame::DataRow& level);
struct CanBuild {
  bool can = false;
  BuildingLevel next;  // the building to build or upgrade first, with its current level
};
CanBuild MainCityBuilding_CanBuildOrLvup(int buildingType);
const std::vector<BuildingLevel>& MainCityBuilding_GetPerBuildingLinkData(int buildingType);
