#pragma once
#include "Enum/MainCity.h"
#include "host/ActorManger.h"

// The city scene: buildings, building sites and level signs. These functions update it from the account data.

void maincity_refreshCityDisplay(int buildingID, int posID, bool justRefresh = false);  // justRefresh: without effects
void maincity_refreshBuildingCanBuild();
void maincity_refreshBuildingLvSignInfo();
void maincity_delayPlayBuildingFinishEffect(int buildingID);

// Returns whether a building can be built (level 1) or upgraded to this level, as a MainCity_LvUpCondition... constant.
int maincity_checkBuildingCanBuildOrLvUp(int buildingType, int level);
int maincity_getMainCityBuildingLvByType(int buildingType);
int maincity_getBuildingLevelByID(int buildingID);

// A build that is nearly complete can be finished for free.
void maincity_setBuildingShowFreeFinish(zgame::CMainCityBuilding building);
bool maincity_CanFinishForFree(const zgame::ZGProperty& build);
void maincity_FinishForFree(int buildingID);
void maincity_CallFinishOfArtGalleryBuilding();
void maincity_RefreshFinishOfArtGalleryBuilding();

// Hides the floating layer of the building if the menu of this building is open.
void maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(const zgame::CMainCityBuilding& building);

void maincity_SetToCamera(int buildingType);
void maincity_SetCurrentInNight(bool night);
bool maincity_GetCurrentInNight();
