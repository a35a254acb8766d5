#pragma once
#include "Enum/MainCity.h"
#include "host/ActorManger.h"

// The city scene: its buildings, the places to build on, the signs with their levels. The account store says what stands
// where; these operations bring the scene in line with it.

void maincity_refreshCityDisplay(int buildingID, int posID, bool justRefresh = false);  // true: without effects
void maincity_refreshBuildingCanBuild();
void maincity_refreshBuildingLvSignInfo();
void maincity_delayPlayBuildingFinishEffect(int buildingID);

// Whether a building can be built (level 1) or upgraded to a level: MainCity_LvUpCondition...
int maincity_checkBuildingCanBuildOrLvUp(int buildingType, int level);
int maincity_getMainCityBuildingLvByType(int buildingType);
int maincity_getBuildingLevelByID(int buildingID);

// A build that is nearly done may be finished free of cost.
void maincity_setBuildingShowFreeFinish(zgame::CMainCityBuilding building);
bool maincity_CanFinishForFree(const zgame::ZGProperty& build);
void maincity_FinishForFree(int buildingID);
void maincity_CallFinishOfArtGalleryBuilding();
void maincity_RefreshFinishOfArtGalleryBuilding();

// The floating layer gives way to the menu of the same building.
void maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(const zgame::CMainCityBuilding& building);

void maincity_SetToCamera(int buildingType);
void maincity_SetCurrentInNight(bool night);
bool maincity_GetCurrentInNight();
