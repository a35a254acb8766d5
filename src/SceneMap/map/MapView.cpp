/*
 * Builds and sends the requests that ask the server about the world map: one tile in full or in
 * brief, the land of a whole kingdom, or its temples. The functions that take a tile check it with
 * CanAsk first, apart from WorldMapMsg_GuestReqTileInfoFullParam, which sends what it is given.
 * The variants for a kingdom in view read the server, player and alliance from the account data at
 * the moment of the call. Nothing here waits for a response.
 */
#include "SceneMap/map/MapView.h"

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "gamestate/Load.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "login/UserInfo.h"
#include "protobuf/common.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
// Also returns true while the trailer loads: a late response would remove the trailer's cities.
bool InTrailer() {
  const int state = GetGameLogicManager().GetCurrentStateType();
  return state == enGameState_MapTrailer || (state == enGameState_Loading && g_currentLoadingType == LOADING_MAPTRAILER);
}
// Coordinates start at 0, so on a map 500 tiles wide x = 499 passes and x = 500 is refused.
bool CanAsk(int x, int y) { return x >= 0 && y >= 0 && x < g_WildMapWidth && y < g_WildMapHeight && !InTrailer(); }

protocol::TilePos TileAt(int x, int y) {
  protocol::TilePos tile;
  tile.set_xpos(x);
  tile.set_ypos(y);
  return tile;
}
}  // namespace

void wild_SetCurrentInNightWild(bool night) { GetMapManager().SetCurrentInNightWild(night); }
bool wild_GetCurrentInNightWild() { return GetMapManager().IsCurrentInNightWild(); }

void WorldMapMsg_ReqTileInfo(int x, int y, int forceView) {
  // The pair (-1, -1) is a special request that the range check would refuse, so it bypasses
  // CanAsk and must test for the trailer itself. A half-negative pair such as (-1, 5) is still
  // dropped.
  const bool own = x == -1 && y == -1 && !InTrailer();
  if (!own && !CanAsk(x, y)) return;
  protocol::GridViewReq request;
  *request.mutable_pos() = TileAt(x, y);
  // Compares with 1 exactly: a forceView of 2 leaves the flag false.
  request.set_skipobpoint(forceView == 1);
  Packet_Full(GRID_VIEW_REQ, request);
}

void WorldMapMsg_ReqSimpleTileInfo(int x, int y) {
  if (CanAsk(x, y)) Packet_Place(SIMPLE_GRID_VIEW_REQ, x, y);
}

void WorldMapMsg_GuestReqTileInfo(int x, int y, int forceView) {
  const zgame::CAccountData& account = GetAccountData();
  if (CanAsk(x, y))
    WorldMapMsg_GuestReqTileInfoFullParam(x, y, account.GetCurrentViewServerID(), account.GetPlayerUserID(), forceView == 1);
}

// Does not check the range or the trailer. Callers that pass a tile from the player must check it
// first, as WorldMapMsg_GuestReqTileInfo does.
void WorldMapMsg_GuestReqTileInfoFullParam(int x, int y, int serverId, int64_t userId, bool skipOBPoint) {
  protocol::ServerGridPos request;
  request.set_serverid(serverId);
  request.set_userid(userId);
  *request.mutable_pos() = TileAt(x, y);
  request.set_skipobpoint(skipOBPoint);
  Packet_Full(GUEST_GRID_VIEW_REQ, request);
}

void WorldMapMsg_ReqOverallViewLandData(int serverId) {
  protocol::CompressedMap request;
  request.set_serverid(serverId);
  request.set_userid(GetAccountData().GetPlayerUserID());
  Packet_Full(COMPRESSED_MAP_REQ, request);
}

void WorldMap_RequestSimpleTempleInfo() { Packet_Cmd(GET_SIMPLE_TEMPLE_LIST_REQ); }
void WorldMap_RequestTopFaithTitleInfo() { Packet_Cmd(TOP_FAITH_TITLE_REQ); }

void WorldMap_RequestGuestSimpleTempleList(bool openPage) {
  const zgame::CAccountData& account = GetAccountData();
  protocol::GuestGetSimpleTempleListReq request;
  request.set_userid(account.GetPlayerUserID());
  request.set_asid(account.GetPlayerAllianceID());
  request.set_serverid(account.GetCurrentViewServerID());
  request.set_cltfunc(openPage);
  Packet_Full(GUEST_GET_SIMPLE_TEMPLE_LIST_REQ, request);
}

void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y) {
  if (!CanAsk(x, y)) return;
  protocol::SimpleServerGridPos request;
  request.set_serverid(GetAccountData().GetCurrentViewServerID());
  request.set_allianceid(GetAccountData().GetPlayerAllianceID());
  request.set_userid(GetAccountData().GetPlayerUserID());
  *request.mutable_pos() = TileAt(x, y);
  Packet_Full(SIMPLE_GUEST_GRID_VIEW_REQ, request);
}
