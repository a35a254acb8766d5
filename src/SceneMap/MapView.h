#pragma once
#include <cstdint>

#include "host/calls.h"

// Whether the map shows itself by night.
void wild_SetCurrentInNightWild(bool night);
bool wild_GetCurrentInNightWild();

// The requests for the world map around a tile are host/calls.h's; these are for the map as it shows from afar.
void WorldMapMsg_ReqSimpleTileInfo(int x, int y);
void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y);

void WorldMap_RequestTopFaithTitleInfo();
void WorldMap_RequestGuestSimpleTempleList(bool openPage = false);  // of the server in view

// Server 0 ends the guest's view.
void WorldMapMsg_GuestReqTileInfoFullParam(int x, int y, int serverId, int64_t userId, bool skipOBPoint);
