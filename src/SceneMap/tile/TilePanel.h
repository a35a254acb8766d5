#pragma once

namespace protocol {
class ResTileDetail;
}

// The menu of a tile as a page: what it is, whose, and what the player may do there.
void WorldmapBuilding_OpenBuildingPopPanelMenu(int sequenceID, int tileX, int tileY);
void WorldmapBuilding_CloseBuildingPopPanelMenu();
bool TilePanel_IsOpen();
void TilePanel_ShowResource(const protocol::ResTileDetail& resource);  // the server has told more about it
void Worldmap_SeaPVPCDEndEvent();                                      // the crew has rested: the ship can sail again
