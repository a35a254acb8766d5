#pragma once

namespace protocol {
class ResTileDetail;
}

// The tile menu as a page: what the tile is, who owns it, and the commands.
void WorldmapBuilding_OpenBuildingPopPanelMenu(int sequenceID, int tileX, int tileY);
void WorldmapBuilding_CloseBuildingPopPanelMenu();
bool TilePanel_IsOpen();
void TilePanel_ShowResource(const protocol::ResTileDetail& resource);  // called when new details of the resource arrive
void Worldmap_SeaPVPCDEndEvent();                                      // called when the ship can move again
