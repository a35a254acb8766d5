/*
 * Asks the server for the details of a tile and decides what to do with them when they arrive.
 * WorldMapMsg_ReqTileDetailInfo notes the reason under the tile; WorldMapMsg_OnTILE_INFO_ACK takes
 * it out again, stores the details in the map, and then updates the menu or opens a page. Requests
 * for which the player waits and those of the tile menu in the background are tracked separately.
 * The functions near the end classify tiles and compare players and alliances.
 */
#include "SceneMap/tile/TileQuestion.h"

#include <map>

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/TileMenu.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "login/UserInfo.h"
#include "outside/MainMenuBar.h"
#include "outside/Soldier.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

using protocol::RebelTileDetail;
using protocol::TileDetailInfo;
using zgame::CWildMapBuilding;
using zgame::Tile;

namespace {
struct State {
  std::map<Tile, int> m_reasons;  // the reasons of the pending requests
  int m_externalReason = 0;       // the reason of a request that an external page sends itself
  Wanted m_pageRequest;           // its response opens the page of m_pageTile
  Tile m_pageTile;
  Wanted m_menuRequest;  // for the tile menu, in the background
} state;

bool OpensPage(int reason) {
  return reason == REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE || reason == REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE;
}

// Removes and returns the reason of a request. Returns 0 if the player no longer waits for the page.
int TakeReason(Tile tile) {
  const auto own = state.m_reasons.extract(tile);
  // A page opens only for the tile requested last with such a reason. If the player asks for tile
  // A and then B, the response for A gives 0. The tile is compared first, so that this response
  // doesn't end the wait for B.
  if (own && OpensPage(own.mapped())) return tile == state.m_pageTile && Answered(state.m_pageRequest) ? own.mapped() : 0;
  // An entry with reason 0 still counts as a request of this module, so its response doesn't use
  // up the external reason.
  const int reason = own ? own.mapped() : std::exchange(state.m_externalReason, 0);
  if (reason) Answered();
  return reason;
}

void CheckFootball(const RebelTileDetail& rebel) {
  if (rebel.stat() == FOOTBALL_REBEL) return;
  // The position is reset before the button is refreshed, so that the refresh can't use the old
  // one.
  g_SoccerXPos = g_SoccerYPos = -1;
  MainMenuBar_RefreshSoccerBtn();
  Tip("LC_EVENT_FootBall_tips_3");
}

void ShowResource(const TileDetailInfo& answer, Tile tile) {
  CWildMapBuilding resource = WildMap_GetMapActorByPos(tile.x, tile.y);
  // The object may have left or changed since the request.
  if (resource.GetType() != enActorType_WildResBuilding) return;
  resource.SetResCnt(answer.res().cnt());
  if (WildMap_GetTarget().tile == tile) WorldmapBuilding_RefreshBuildingMenu(answer.res());
}

void OpenMonster(const RebelTileDetail& rebel, int type, Tile tile) {
  // Types without a case, such as REBEL_NORMAL, go on to the checks below.
  switch (rebel.rebeltype()) {
    case REBEL_BARBARIAN: return WorldMap_OpenBarBarianMenu(tile.x, tile.y, rebel);
    case REBEL_BUILDING: return WorldMapMsg_OpenRebelBuildingPage(rebel, type, tile.x, tile.y);
    case REBEL_NEW_MONSTER:
      return rebel.stat() == XUEXISI_REBEL ? WorldMapMsg_OpenXerxesPage(rebel, type)
                                           : WorldMapMsg_OpenRebelPageNew(rebel, type);
  }
  // The boss has the same type as usual monsters. Its configuration ID tells it apart, so this
  // check must come before the general page at the end.
  if (rebel.rebeltype() == REBEL_NORMAL && rebel.cfgid() == kDragonBoss) return Event_DragonBossOpen(rebel);
  const bool altar = rebel.stat() == MAP_LAND_REBEL || rebel.stat() == MAP_LIFE_REBEL;
  if (altar) return WorldMapMsg_OpenAltarRebelPage(rebel);
  // In the dragon battle, monsters hold watch posts. The player captures these like any other place, with a menu.
  const bool holds = rebel.level() > kUsualLevels && WildMap_GetTarget().kind == enActorType_WildResBuilding;
  holds ? WordMap_OpenBarDragonMenu(tile.x, tile.y) : WorldMapMsg_OpenRebelPage(rebel, type);
}
}  // namespace

void WorldMap_SetRequestTileInfoReason(int reason) { state.m_externalReason = reason; }

void WorldMapMsg_ReqTileDetailInfo(int x, int y, int reason) {
  // Valid positions run from 0 to the width or height minus 1. A tile outside sends nothing and
  // leaves no entry behind.
  if (x < 0 || y < 0 || x >= g_WildMapWidth || y >= g_WildMapHeight) return;
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MapTrailer) return;
  // A second request without a reason must not remove the reason of the first one, whose page still has to open.
  int& held = state.m_reasons[{x, y}];
  // The lookup above has already created an entry with 0 for a new tile, which lets TakeReason
  // recognise the response as an own one.
  if (reason) held = reason;
  if (OpensPage(reason)) {
    state.m_pageTile = {x, y};
    Await(TILE_INFO_REQ, state.m_pageRequest);
  }
  Packet_Place(TILE_INFO_REQ, x, y);
}

void TileMenu_AskForMore(Tile tile) {
  Await(TILE_INFO_REQ, state.m_menuRequest, kQuietly);
  // Passes no reason, so a reason that is already pending for this tile stays.
  WorldMapMsg_ReqTileDetailInfo(tile.x, tile.y);
}

void WorldMapMsg_OnTILE_INFO_ACK(Held<TileDetailInfo> held) {
  const TileDetailInfo& answer = *held;
  const Tile tile{answer.pos().xpos(), answer.pos().ypos()};
  // Taken before the first return, so that the reason can't remain for a later response about the
  // same tile.
  const int reason = TakeReason(tile), type = answer.tiletype();
  Answered(state.m_menuRequest);  // without a request of the menu, this closes the spinner of an external page
  WildMap_SetDetails(tile, held);
  if (reason == REQUEST_TILEINFO_FOR_SOCCER) return CheckFootball(answer.rebel());
  const bool selected = WildMap_GetTarget().tile == tile;  // false if the player has tapped another tile since the request
  if (selected && reason == REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE) return WorldMapMsg_OpenSeaPVPBoxPage(answer.rebel());
  // Resource details also count for a tile that isn't selected: ShowResource stores the amount and
  // checks the selection itself before it touches the menu.
  if (WorldMap_TileTypeIsRes(type) && answer.has_res()) return ShowResource(answer, tile);
  if (type == TILE_CITY && answer.has_city()) return TroopProgList_SetReinForceCityName(answer.city(), tile.x, tile.y);
  if (!selected || reason != REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE) return;
  if (type == TILE_REBEL && answer.has_rebel()) return OpenMonster(answer.rebel(), type, tile);
  if (type == TILE_TEMPLE && answer.has_temple()) WorldMapMsg_OpenRebelPage(answer.temple(), type);
}

// Depends on the order of the enum: a type placed between these two, both included, counts as a
// resource.
bool WorldMap_TileTypeIsRes(int type) { return type >= TILE_FARM && type <= TILE_ITEM; }
bool WorldMap_TileTypeIsBaseTile(int type) { return type >= TILE_FOREST && type <= TILE_RUINS; }

int WorldMap_GetWildMapBuildRelation(const CWildMapBuilding& resource) {
  const protocol::ProResTile& tile = resource.GetTile()->res();
  const zgame::CAccountData& account = GetAccountData();
  // The player comes before the alliance, because an own tile can carry the own alliance too.
  if (tile.owner() == account.GetPlayerUserID()) return WildMapBuilding_Relation_Self;
  // An alliance ID of 0 means none. Without the first check, two players without an alliance would
  // count as allies.
  if (tile.ownerallianceid() > 0 && tile.ownerallianceid() == account.GetPlayerAllianceID())
    return WildMapBuilding_Relation_SelfAlliance;
  return tile.owner() > 0 ? WildMapBuilding_Relation_Other : WildMapBuilding_Relation_None;
}
bool WorldMap_CheckIsTheSameAlliance(int64_t user, int alliance, int64_t otherUser, int otherAlliance) {
  // The same player matches even without an alliance: users 7 and 7 with alliance 0 give true,
  // users 7 and 8 with alliance 0 give false.
  return user == otherUser || (alliance > 0 && alliance == otherAlliance);
}

void WorldMap_UpdateTriggerLoading(int x, int y) {
  CWildMapBuilding building = WildMap_GetMapActorByPos(x, y);
  // A layer that the building already has is kept, so repeated calls don't add a second one.
  if (!building || building.GetCommShowLayer()) return;
  const Page layer = UI_CreatePageLayer("UI/99999");
  layer.setLocalZOrder(1);
  building.SetCommShowLayer(layer);
}

MODULE(Maps, TileQuestion) {
  state = {};
  HANDLE(TILE_INFO_ACK, WorldMapMsg_OnTILE_INFO_ACK);
}
