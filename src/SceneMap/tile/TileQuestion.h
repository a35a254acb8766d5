#pragma once
#include <cstdint>

#include "host/WildBuilding.h"

// The details of one tile of the world map. The reason (REQUEST_TILEINFO_FOR_...) says which page the answer opens.
void WorldMapMsg_ReqTileDetailInfo(int x, int y, int reason = 0);
void WorldMap_SetRequestTileInfoReason(int reason);  // of a question that somebody else sends
void TileMenu_AskForMore(zgame::Tile tile);          // and the player goes on meanwhile

bool WorldMap_TileTypeIsRes(int tileType);       // it can be gathered from
bool WorldMap_TileTypeIsBaseTile(int tileType);  // plain terrain
int WorldMap_GetWildMapBuildRelation(
    const zgame::CWildMapBuilding& resource);  // of who gathers there: WildMapBuilding_Relation_
bool WorldMap_CheckIsTheSameAlliance(int64_t user, int alliance, int64_t otherUser, int otherAlliance);
void WorldMap_UpdateTriggerLoading(int x, int y);
