#pragma once
#include "SceneMap/tile/TileMenu.h"

// The city moves to a tile that the player has tapped. Each step hands the tile on: whatever he taps meanwhile, that is
// where it goes.
struct Teleport {
  MapTarget target;
  int mode = 0;  // TELEPORT_MODE_...
};
void WorldmapBuilding_EventTeleport(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventImmigrate(const MapTarget& target, const TileChoice& choice);  // into a strange kingdom

void WorldmapBuilding_ToOpenTeleportPage(const Teleport& teleport);     // once he knows of the enemies on their way
void WorldmapBuilding_ToOpenTeleportPageNew(const Teleport& teleport);  // and that his shield ends
void WorldmapBuilding_EventOpenTeleportPage(const Teleport& teleport);  // the camera shows the tile

void WorldmapBuilding_OpenTeleportPositionPage(int tileX, int tileY);  // of the map in view
bool WorldmapBuilding_CheckTeleportLandEnable(int tileX, int tileY);   // a city can stand there
