#pragma once
#include <string>

std::string CommUIFunc_GetCityBuildingNameByType(int buildingType);  // in the player's language
void CommUIFunc_ClearCacheInfo();                                    // the names are read again
const char* Util_GetBuildingIconByType(int buildingType);            // "" for one without an icon
