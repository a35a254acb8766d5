#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

// What the player reads about the thing that he has tapped on the map, once he touches its god in the menu: whose it is,
// and at his own side's resources and temples also whose troops are there. Those the server tells first.
void WorldmapBuilding_EventOpenEmptyInfo();  // land without troops
void WorldmapBuilding_EventOpenResInfo();
void WorldmapBuilding_EventOpenCityInfo();
void WorldmapBuilding_EventOpenLandSitDownInfo();  // land with troops, a fort
void WorldmapBuilding_EventOpenTempleInfo();

void WorldmapBuilding_OpenResInfo();  // at once, without the troops
void WorldmapBuilding_OpenTempleInfo();
void WorldmapBuilding_CallForBuildingTroopsInfo();
void WorldmapBuilding_ClickCallBackInInfoPage(const Node& button);  // calls the troop home whose march the button holds
void WorldmapBuilding_SetInfoPagePrivateChatButton(const Node& button, int64_t userID);
