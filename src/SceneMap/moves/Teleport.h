#pragma once
#include "SceneMap/tile/TileMenu.h"

// Relocates the player's city to a tapped tile. Each step passes the tile on, so later taps don't change the target.
struct Teleport {
  MapTarget target;
  int mode = 0;  // TELEPORT_MODE_...
};
void WorldmapBuilding_EventTeleport(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventImmigrate(const MapTarget& target, const TileChoice& choice);  // to another kingdom, for good

void WorldmapBuilding_ToOpenTeleportPage(const Teleport& teleport);     // after the warning that enemies are approaching
void WorldmapBuilding_ToOpenTeleportPageNew(const Teleport& teleport);  // after the warning that the shield ends
void WorldmapBuilding_EventOpenTeleportPage(const Teleport& teleport);  // after the camera has moved to the tile

void WorldmapBuilding_OpenTeleportPositionPage(int tileX, int tileY);  // a tile of the map in view
bool WorldmapBuilding_CheckTeleportLandEnable(int tileX, int tileY);   // returns whether there is room for a city
