#pragma once

namespace protocol {
class ResTileDetail;
}

// The tile menu as a page: what the tile is, who owns it, and the commands.
void WorldmapBuilding_OpenBuildingPopPanelMenu(int sequenceID, int tileX, int tileY);
void WorldmapBuilding_CloseBuildingPopPanelMenu();
bool TilePanel_IsOpen();
void TilePanel_ShowResource(const protocol::ResTileDetail& resource);  // the server has sent new details
void Worldmap_SeaPVPCDEndEvent();                                      // the ship can move again
