#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

// Pages about the selected tile and its owner. They open when the player taps the god in the tile menu. Resources and
// temples of the player or the alliance also show their troops, which are requested first.
void WorldmapBuilding_EventOpenEmptyInfo();  // land without troops
void WorldmapBuilding_EventOpenResInfo();
void WorldmapBuilding_EventOpenCityInfo();
void WorldmapBuilding_EventOpenLandSitDownInfo();  // land with troops, or a fort
void WorldmapBuilding_EventOpenTempleInfo();

void WorldmapBuilding_OpenResInfo();  // at once, without the troops
void WorldmapBuilding_OpenTempleInfo();
void WorldmapBuilding_CallForBuildingTroopsInfo();
void WorldmapBuilding_ClickCallBackInInfoPage(const Node& button);  // recalls the troops whose ID the button stores
void WorldmapBuilding_SetInfoPagePrivateChatButton(const Node& button, int64_t userID);
