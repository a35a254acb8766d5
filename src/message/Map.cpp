/*
 * Handles answers that concern other players and places on the world map: names and positions of
 * users, jumps to a tile, details of requested players and the player's own rank. The details are
 * requested through CommMsg_AskForPlayers, and the type that comes back with the answer selects
 * the next step.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Login.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/PopMenu.h"
#include "SceneMap/map/GameLevel.h"
#include "SceneMap/map/WorldMapJump.h"
#include "SceneMap/moves/CityMoves.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "login/Connection.h"
#include "message/CommMsg.h"
#include "outside/FaithTitle.h"
#include "protobuf/account2.pb.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"

namespace {
// Connects CommMsg_AskForPlayers with its answer. An answer that isn't awaited here is ignored.
Wanted playersRequest;

bool IsGodRank(int type) { return type == APOLLO_USER_POWER || type == ARES_USER_POWER || type == ATHENA_USER_POWER; }

bool IsTitleChallenge(int purpose) {
  return purpose == REQUEST_RANK_FOR_FAITH_TITLE_CHALLENGE_MONSTER ||
         purpose == REQUEST_RANK_FOR_FAITH_TITLE_CHALLENGE_PLAYER_FROM_UI ||
         purpose == REQUEST_RANK_FOR_FAITH_TITLE_CHALLENGE_PLAYER_FROM_WILD;
}

// Updates the king in the data of the royal city.
void UpdatePresident(const protocol::UserShowInfo& player) {
  Held<protocol::MonumentDetailInfo> city = Olympus_Msg_GetOlympusDetail();
  // Nothing happens if the city's data hasn't been loaded or if somebody else is king by now.
  if (!city || city->simple().presidentid() != player.uid()) return;
  protocol::SimpleMonument& holder = *city.edit().mutable_simple();
  holder.set_icon(player.icon());
  holder.set_avatar(player.avatar());
  holder.set_name(player.name());
  holder.mutable_alliance()->set_abbr(player.abbr());
  // The server ID is stored beside the position as well as taken from it, so both are updated
  // together.
  holder.mutable_presidentpos()->set_serverid(player.pos().serverid());
  *holder.mutable_presidentpos()->mutable_pos() = player.pos();
}
}  // namespace

void CommMsg_OnMapUserListNtf(const protocol::MapUserList& users) {
  for (const protocol::SimpleMapUser& user : users.userlist())
    GetAccountData().AddSimpleMapUser(user.userid(), user.name(), user.pos().xpos(), user.pos().ypos());
}

void CommMsg_OnCommonSearchUserPosAck(const protocol::SearchUserPosAck& found) {
  Util_DebugShowCurProtocolName(__func__);
  CommUIFunc_JumpToWorldMap(found.pos().xpos(), found.pos().ypos(), found.pos().serverid());
  Answered();
}

void CommMsg_OnCOMMON_JUMP_POS(const protocol::TilePos& tile) {
  // Army 0 means that the camera follows none, so it can stay at the tile after the jump.
  GameLevel_SetWildLevelCameraFollowArmyID(0);
  CommUIFunc_JumpToWorldMap(tile.xpos(), tile.ypos(), tile.serverid());
}

void CommMsg_AskForPlayers(const protocol::BatchSyncUserShowInfoReq& request) {
  Request(BATCH_SYNC_USER_SHOW_INFO_REQ, request, playersRequest);
}
void CommMsg_OnBatchSyncUserShowInfoAck(const protocol::BatchSyncUserShowInfoAck& players) {
  if (!Answered(playersRequest)) return;
  // The list may be empty. The title page then still opens, with the king's stored data unchanged,
  // but a teleport needs a target and doesn't start.
  const protocol::UserShowInfo* first = players.infoes().empty() ? nullptr : &players.infoes(0);
  if (players.type() == NEW_GOVERMENT_REQ_FLAG_OPEN_TITLE_PAGE) {
    if (first) UpdatePresident(*first);
    Olympus_OpenPopMenuInner();
  }
  if (players.type() == SYNC_LOVER_RELOCATE_TARGET_INFO && first) WorldmapBuilding_StartToLoveTeleport(first->pos());
}

void CommMsg_OnUSER_SELF_RANK_ACK(const protocol::SearchRankAck& rank) {
  // Comes before the checks, so the waiting ends for every rank answer, including those that the
  // title challenge doesn't use.
  Answered();
  if (!IsTitleChallenge(rank.optype()) || !IsGodRank(rank.type())) return;
  FaithTitle_ReceiveRankData(rank.info().rank(), rank.info().power(), rank.optype());
}

MODULE(Messages, CommMsg_Map) {
  // Forgets a request from an earlier run, so a late answer to it isn't taken for a new one.
  playersRequest = {};
  HANDLE(MAP_USER_LIST, CommMsg_OnMapUserListNtf);
  HANDLE(COMMON_SEARCH_USER_ACK, CommMsg_OnCommonSearchUserPosAck);
  HANDLE(COMMON_JUMP_POS, CommMsg_OnCOMMON_JUMP_POS);
  HANDLE(BATCH_SYNC_USER_SHOW_INFO_ACK, CommMsg_OnBatchSyncUserShowInfoAck);
  HANDLE(USER_SELF_RANK_ACK, CommMsg_OnUSER_SELF_RANK_ACK);
}
