/*
 * Sends the requests for the map as seen from afar. On the player's own server the tile is enough,
 * while a guest's request also names the server in view, the player and the alliance.
 */
#include "SceneMap/Overview.h"

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "login/UserInfo.h"
#include "protobuf/common.pb.h"
#include "protobuf/map2.pb.h"

void WorldMapMsg_ReqSimpleTileInfo(int x, int y) {
  // Tiles count from 0, so with a width of 512 the last valid x is 511. Nothing is sent for a tile
  // outside the map.
  if (x < 0 || y < 0 || x >= g_WildMapWidth || y >= g_WildMapHeight) return;
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MapTrailer) return;
  protocol::TilePos center;
  center.set_xpos(x);
  center.set_ypos(y);
  Packet_Full(SIMPLE_GRID_VIEW_REQ, center);
}

void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y) {
  protocol::SimpleServerGridPos request;
  request.set_serverid(GetAccountData().GetCurrentViewServerID());
  request.set_allianceid(GetAccountData().GetPlayerAllianceID());
  request.set_userid(GetAccountData().GetPlayerUserID());
  request.mutable_pos()->set_xpos(x);
  request.mutable_pos()->set_ypos(y);
  Packet_Full(SIMPLE_GUEST_GRID_VIEW_REQ, request);
}
