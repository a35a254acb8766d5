#pragma once

const char* Util_GetBuildingIconByType(int buildingType);  // "" for one without an icon
