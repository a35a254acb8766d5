#pragma once
#include "host/ActorManger.h"

// Shows the panel of a building's floating layer that matters most, by the states of the building.
void CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(const zgame::CMainCityBuilding& building);
