#pragma once
#include "SceneMap/tile/TileMenu.h"

// Relocates the player's city to a tapped tile. Each step passes the tile on, so later taps don't change the target.
struct Teleport {
  MapTarget target;
  int mode = 0;  // TELEPORT_MODE_...
};
void WorldmapBuilding_EventTeleport(const MapTarget& target, const TileChoice& choice);
// To another kingdom, for good or for some time.
void WorldmapBuilding_EventImmigrate(const MapTarget& target, const TileChoice& choice);

void WorldmapBuilding_ToOpenTeleportPage(const Teleport& teleport);  // the step after the warning about approaching enemies
void WorldmapBuilding_ToOpenTeleportPageNew(const Teleport& teleport);  // the step after the warning that the shield ends
void WorldmapBuilding_EventOpenTeleportPage(const Teleport& teleport);  // the step after the camera has moved to the tile

void WorldmapBuilding_OpenTeleportPositionPage(int tileX, int tileY);  // for a tile of the map in view
// Returns whether no city, land or alliance building is on the tile.
bool WorldmapBuilding_CheckTeleportLandEnable(int tileX, int tileY);
