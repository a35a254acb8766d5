#pragma once
#include <cstdint>

#include "host/WildBuilding.h"

// Requests the details of a tile. The reason (REQUEST_TILEINFO_FOR_...) decides what the response does, such as open a page.
// 0 opens none.
void WorldMapMsg_ReqTileDetailInfo(int x, int y, int reason = 0);
void WorldMap_SetRequestTileInfoReason(int reason);  // for a request that an external page sends itself
void TileMenu_AskForMore(zgame::Tile tile);          // requests the details for the tile menu, in the background

bool WorldMap_TileTypeIsRes(int tileType);  // returns whether it is a resource, or a place that the server stores like one
bool WorldMap_TileTypeIsBaseTile(int tileType);  // returns whether it is plain terrain
int WorldMap_GetWildMapBuildRelation(
    const zgame::CWildMapBuilding& resource);  // the player's relation to its holder: WildMapBuilding_Relation_...
bool WorldMap_CheckIsTheSameAlliance(int64_t user, int alliance, int64_t otherUser, int otherAlliance);
void WorldMap_UpdateTriggerLoading(int x, int y);
