/*
 * Searches the world map for monsters and similar targets, either by direct call or through two
 * jump commands. A rebel search is remembered in searchRequest until its response arrives, which
 * then moves the map to the position found. The other search is sent without waiting and needs the
 * world map state, so it is put off until the map has been entered.
 */
#include "SceneMap/map/RebelSearch.h"

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "SceneMap/map/WorldMapJump.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "gamestate/WorldMapState.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "protobuf/march3.pb.h"

static Wanted searchRequest;

void MapSearch_FindRebel(int kind, int param) {
  protocol::SearchRebelPosReq request;
  request.set_type(kind);
  request.set_typeparam(param);
  Request(SEARCH_REBEL_POS_REQ, request, searchRequest);
}

namespace {
// Parts of a command count from 1 and the first is its name, so "searchrebel#5#12" searches for
// kind 5 with parameter 12.
void SearchRebel(const JumpCommand& command) { MapSearch_FindRebel(command.number(2), command.number(3)); }

// Shows no spinner, because the server sends no response to this request.
void SearchMonsterOrHole(int kind, int level) {
  protocol::BatchSearchTile request;
  request.set_level(level);
  request.set_type(2);
  request.set_param(kind);
  request.set_param1(1);
  Packet_Full(BATCH_SEARCH_TILE_REQ, request);
}

void GoToMonsterOrHole(const JumpCommand& command) {
  const int kind = command.number(2), level = command.number(3);
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) return SearchMonsterOrHole(kind, level);
  MainMenuBar_SwitchToWMState();
  gamestate_worldmapstate_SetEnterFunc([=] { SearchMonsterOrHole(kind, level); });
}
}  // namespace

void Event_SEARCH_REBEL_POS_ACK(const protocol::SearchRebelPosAck& answer) {
  // A response that was not asked for, or that found no position, must not move the player's view.
  if (!Answered(searchRequest) || !answer.has_pos()) return;
  CommUIFunc_JumpToWorldMap(answer.pos().xpos(), answer.pos().ypos(), answer.pos().serverid());
}

MODULE(Maps, RebelSearch) {
  searchRequest = {};
  HANDLE(SEARCH_REBEL_POS_ACK, Event_SEARCH_REBEL_POS_ACK);
  Jump_On("searchrebel", 3, SearchRebel);
  Jump_On("searchcommonmonsterandhole", 3, GoToMonsterOrHole);
}
