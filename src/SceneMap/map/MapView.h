#pragma once
#include <cstdint>

#include "host/calls.h"

// Whether the map shows itself by night.
void wild_SetCurrentInNightWild(bool night);
bool wild_GetCurrentInNightWild();

void WorldMapMsg_ReqOverallViewLandData(int serverId);  // who owns the land of that server
void WorldMap_RequestSimpleTempleInfo();
void WorldMap_RequestTopFaithTitleInfo();
void WorldMap_RequestGuestSimpleTempleList(bool openPage = false);  // of the server in view

// Server 0 ends the guest's view.
void WorldMapMsg_GuestReqTileInfoFullParam(int x, int y, int serverId, int64_t userId, bool skipOBPoint);
