#pragma once
#include "host/ActorManger.h"

// Shows the most important panel of a building's floating layer, depending on the building's states.
void CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(const zgame::CMainCityBuilding& building);
