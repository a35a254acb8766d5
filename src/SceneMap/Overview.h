#pragma once

// Ask the server for the world map around a tile as the overview shows it: of the player's own server, or as a guest of
// the one in view.
void WorldMapMsg_ReqSimpleTileInfo(int x, int y);
void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y);
