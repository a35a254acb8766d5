#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class ResTileDetail;
}

// The menu of a tile as a ring around it, which moves with the map. Opening answers it, or none where nothing is offered.
Node WorldmapBuilding_SetMapBuildingMenu(int sequenceID, int tileX, int tileY);
void TileRing_ShowResource(const protocol::ResTileDetail& resource);  // the server has told more about it

// It opens from its middle: the circle there appears, and what shows around it flies to its place.
void WorldmapBuilding_RunMenuAction(const Node& ring);
void WorldmapBuilding_WildMenuChildNodeRunAction(const Node& part, double seconds, Point center);
void WorldmapBuilding_WildBuildingMenuAjustCamera(const Node& ring);  // moves the map until it lies on the screen
