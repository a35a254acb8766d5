#pragma once
#include <cstdint>

// Whether the map shows itself by night.
void wild_SetCurrentInNightWild(bool night);
bool wild_GetCurrentInNightWild();

// Ask the server for the world map around a tile: of the player's own server, or as a guest of the one in view. The
// simple ones are for the map as it shows from afar. (-1, -1) is where the player's city stands. A forced view skips the
// points that watch towers see.
void WorldMapMsg_ReqTileInfo(int x, int y, int forceView);
void WorldMapMsg_ReqSimpleTileInfo(int x, int y);
void WorldMapMsg_GuestReqTileInfo(int x, int y, int forceView);
void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y);

void WorldMap_RequestTopFaithTitleInfo();
void WorldMap_RequestGuestSimpleTempleList(bool openPage = false);  // of the server in view

// Server 0 ends the guest's view.
void WorldMapMsg_GuestReqTileInfoFullParam(int x, int y, int serverId, int64_t userId, bool skipOBPoint);
