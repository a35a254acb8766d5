#pragma once
#include <string>

// The names and icons of city buildings.
std::string CommUIFunc_GetCityBuildingNameByType(int buildingType);  // in the player's language
void CommUIFunc_ClearCacheInfo();                                    // clears the cache of these names
const char* Util_GetBuildingIconByType(int buildingType);            // "" for a building without an icon
