#pragma once
#include <array>
#include <vector>

namespace zgame {
class DataRow;
}

// What must be built first.
struct BuildingLevel {
  int type = 0, level = 0;
  bool operator==(const BuildingLevel&) const = default;
};
std::array<BuildingLevel, 2> GetNeededBuildings(const zgame::DataRow& level);  // of the building table; type 0: none
struct CanBuild {
  bool can = false;
  BuildingLevel next;  // what to build or upgrade first, at its present level
};
CanBuild MainCityBuilding_CanBuildOrLvup(int buildingType);
const std::vector<BuildingLevel>& MainCityBuilding_GetPerBuildingLinkData(int buildingType);
