#pragma once
#include <string>

std::string CommUIFunc_GetCityBuildingNameByType(int buildingType);  // in the player's language
const char* Util_GetBuildingIconByType(int buildingType);  // "" for one without an icon
