#pragma once
#include <cstdint>

#include "host/calls.h"

// Requests for the contents of the world map, and whether it shows night.
void wild_SetCurrentInNightWild(bool night);
bool wild_GetCurrentInNightWild();

void WorldMapMsg_ReqOverallViewLandData(int serverId);  // requests who owns the land of this kingdom
void WorldMap_RequestSimpleTempleInfo();
void WorldMap_RequestTopFaithTitleInfo();
void WorldMap_RequestGuestSimpleTempleList(bool openPage = false);  // for the kingdom in view

// Server ID 0 tells the server that the player no longer views another kingdom.
void WorldMapMsg_GuestReqTileInfoFullParam(int x, int y, int serverId, int64_t userId, bool skipOBPoint);
