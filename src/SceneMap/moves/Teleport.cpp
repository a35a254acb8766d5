/*
 * Takes the player from a tapped tile to the request that moves the city there. Warnings about
 * approaching enemies and a lost shield come first, each with the next step as its continuation;
 * then the camera moves and the page opens. An immigration asks the server for permission before
 * that, and its page opens when the answer arrives. On confirmation, the target kingdom decides
 * between a move within it and a relocation to another one. The saved immigration target and
 * CityMove link a request with its later answer.
 */
#include "SceneMap/moves/Teleport.h"

#include <algorithm>

#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MainCity.h"
#include "Enum/Relocate.h"
#include "Enum/Tile.h"
#include "SceneMap/moves/Relocate.h"
#include "SceneMap/moves/Relocated.h"
#include "SceneMap/moves/TeleportPage.h"
#include "SceneMap/tile/TileQuestion.h"
#include "UISystem/MapLookups.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "login/UserInfo.h"
#include "outside/Immigrant.h"
#include "outside/Tower.h"
#include "protobuf/login.pb.h"
#include "protobuf/server3.pb.h"

using zgame::Tile;

namespace {
constexpr double kAboveMiddle = 240;  // distance of the tile above the middle of the screen, so that the page fits below it
constexpr int kLastLevelOfBeginners = 5;

struct State {
  Wanted m_immigrationRequest;    // pending until the server allows or refuses the immigration
  MapTarget m_immigrationTarget;  // the target of this request
} state;

void Warn(const char* text, Action proceed) {
  MessageBox_Ask(GetGameTextChar(text), "LC_COMMON_Warning", "LC_COMMON_Ok", std::move(proceed));
}

// The continuation holds its own copy of the teleport, since a dialog outlives this call. Without
// a warning it runs at once.
void StartTeleport(const Teleport& teleport) {
  StartClosePanel();
  const auto proceed = [teleport] { WorldmapBuilding_ToOpenTeleportPage(teleport); };
  if (Tower_Enemy_IsShowAttackLineWarning()) return Warn("LC_POPBOX_shield_rule3", proceed);
  proceed();
}

bool EndsShield(const MapTarget& target) {
  // Without an open shield there is nothing to lose. Otherwise the ground of the tile decides in
  // the top battle, and in other kingdoms its position in the Olympus area.
  if (!CommUIFunc_IsCityStatusOpened(CITY_STATUS_SYSTEM_SHIELD) && !CommUIFunc_IsCityStatusOpened(CITY_STATUS_SHIELD))
    return false;
  return target.server == Util_GetTopBattleServerID()
             ? target.ground == enPlusMapGIDTopBattleHolyZone
             : zgame::CZGUtils::CheckIsOlympusMountainArea(target.tile.x, target.tile.y);
}

void Immigrate(const MapTarget& target) {
  // OnImmigration reads just a code from the answer, so the target is kept here for the page that
  // follows.
  state.m_immigrationTarget = target;
  protocol::ServerImmigrationReq request;
  request.set_serverid(target.server);
  request.mutable_pos()->set_xpos(target.tile.x);
  request.mutable_pos()->set_ypos(target.tile.y);
  request.mutable_pos()->set_serverid(target.server);
  request.set_optype(Immigrant_GetLastImmigrantType());
  state.m_immigrationRequest.Ask(SERVER_IMMIGRATION_REQ);
  Request(SERVER_IMMIGRATION_REQ, request, CityMove);
}
// If the server allows the immigration, opens the page with the cost of the relocation. Does nothing if the city has already
// moved there. Returns false for a refusal, so that the player sees the usual message.
bool OnImmigration(const protocol::CommonAckInfo& answer) {
  if (answer.code()) return false;
  const MapTarget& target = state.m_immigrationTarget;
  // An answer without an open request counts as handled, but it neither opens a page nor releases
  // CityMove.
  if (!state.m_immigrationRequest.Take()) return true;
  const bool isPending = Answered(CityMove);
  // The page takes its kingdom from the view. If the player has gone on to another kingdom, the
  // tile would be applied to the wrong map, so no page opens.
  if (isPending && target.server == GetAccountData().GetCurrentViewServerID())
    WorldmapBuilding_OpenTeleportPositionPage(target.tile.x, target.tile.y);
  return true;
}

bool IsOurLand(Tile tile) {
  const zgame::CAccountData& account = GetAccountData();
  const zgame::CWildMapBuilding land = GetActorManager().FindWildMapLandingByTilePos(tile.x, tile.y);
  // A tile without land fails before its owner is read. The alliance ID must be above 0, so that a
  // player without an alliance doesn't match land that has none either.
  return land && account.GetPlayerAllianceID() > 0 &&
         WorldMap_CheckIsTheSameAlliance(account.GetPlayerUserID(), account.GetPlayerAllianceID(), land.GetOwnderUserId(),
                                         land.GetAllianceId());
}

int TopBattleItem() {
  // Soccer is tested first, so its item applies even while the final temple event is open.
  if (Event_IsEventOpened(SOLO_EVENT_PVP_SOCCER)) return TELEPORT_ITEM_SENIOR;
  return Event_IsEventOpened(SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE) ? TOP_BATTLE_FINAL_RELOCATE_COST_ITEM
                                                                   : TOP_BATTLE_RELOCATE_COST_ITEM;
}

TeleportCost CostOf(int server, bool ourLand) {
  // The two battles have their own cost when the city enters them from outside. A city that is
  // already there follows the rules below, as does a move to any other kingdom.
  if (server != GetAccountData().GetLocationServerID()) {
    if (server == Util_GetTopBattleServerID()) return {TopBattleItem()};
    if (server == Util_GetDragonBattleServerID()) return {.item = TELEPORT_ITEM_SENIOR, .neverSold = true};
  }
  // Levels up to and including 5 can pay with the beginner item, even on alliance land. At level 5
  // with one such item it is used; at level 6 the choice goes on below.
  const bool beginner = Util_getMainCityBuildingLvByType(MainCity_Type_Senate) <= kLastLevelOfBeginners;
  if (beginner && Util_GetItemCount(TELEPORT_ITEM_NEW) > 0) return {TELEPORT_ITEM_NEW};
  if (!ourLand) return {TELEPORT_ITEM_SENIOR};
  if (Util_GetItemCount(TELEPORT_ITEM_LAND) > 0) return {TELEPORT_ITEM_LAND};
  // On alliance land without the land item, the senior item is the cost. The hint appears only if
  // the player owns one.
  const bool ownsSenior = Util_GetItemCount(TELEPORT_ITEM_SENIOR) > 0;
  return {TELEPORT_ITEM_SENIOR, ownsSenior ? GetGameTextChar("LC_MAP_City_Delivery_Tips") : ""};
}

// RELOCATE_CITY_REQ has no server ID: it moves the city within its current kingdom.
void SendMove(int type, int server, Tile tile) {
  // The location is compared when the move is sent, not when the page opened. The type has no use
  // within the kingdom.
  if (server != GetAccountData().GetLocationServerID())
    return Relocate(type, server, tile, Immigrant_GetLastImmigrantType());
  Packet_Place(RELOCATE_CITY_REQ, tile.x, tile.y);
}

// Shows the panel below the tile, but completely on the screen.
void PlaceBelowTile(const Node& panel, Tile tile) {
  // The tile's position is relative to the map, which moves and scales with the camera, so it is
  // converted to the screen first.
  const zgame::Point at = GetGameLogicManager().GetCurGameMapLevel().GetRootNode().convertToWorldSpace(
      zgame::GetMapPosByTilePos(tile.x, tile.y));
  const Size size = panel.getContentSize(), screen = zgame::Screen_GetVisibleSize();
  const double pointer = UI_GetNode(panel, "Pointer").getContentSize().height;
  // The position is the lower left corner of the panel. For a 400x300 panel with a pointer of 20
  // on a 1000x800 screen, a tile at (100, 250) gives (-100, -70), which becomes (0, 0); the upper
  // limits are 600 and 480. std::clamp requires that the panel and its pointer fit on the screen,
  // or the limits would cross.
  panel.setPosition({std::clamp<double>(at.x - size.width / 2, 0, screen.width - size.width),
                     std::clamp<double>(at.y - size.height - pointer, 0, screen.height - size.height - pointer)});
  Show(panel, "Pointer");
}

// Alliances fight the dragon battle. So players without an alliance have to confirm that they want to go there.
void Confirm(int type, int server, Tile tile) {
  const auto sendMove = [=] { SendMove(type, server, tile); };
  // A city that is already in the dragon battle moves without this question.
  const bool toDragons = server == Util_GetDragonBattleServerID() && server != GetAccountData().GetLocationServerID();
  if (!toDragons || GetAccountData().GetPlayerAllianceID() > 0) return sendMove();
  MessageBox_CreateTwo(GetGameTextChar("LC_MAP_Event_Dragon_Tips_1"), GetGameTextChar("LC_POPBOX_story_title"),
                       GetGameTextChar("LC_CHAT_Button_done"), sendMove, GetGameTextChar("LC_COMMON_Cancel"), {});
}
}  // namespace

void WorldmapBuilding_EventTeleport(const MapTarget& target, const TileChoice&) {
  StartTeleport({target, TELEPORT_MODE_TELEPORT});
}
void WorldmapBuilding_EventImmigrate(const MapTarget& target, const TileChoice&) {
  StartTeleport({target, TELEPORT_MODE_IMMIGRATE});
}

void WorldmapBuilding_ToOpenTeleportPage(const Teleport& teleport) {
  const auto proceed = [teleport] { WorldmapBuilding_ToOpenTeleportPageNew(teleport); };
  if (EndsShield(teleport.target)) return Warn("LC_POPBOX_Map_CancelShield", proceed);
  proceed();
}

void WorldmapBuilding_ToOpenTeleportPageNew(const Teleport& teleport) {
  const Tile tile = teleport.target.tile;
  // A default tile means that there is no target.
  if (tile == Tile{}) return;
  zgame::Point place = zgame::GetMapPosByTilePos(tile.x, tile.y);
  // Focusing on a point below the tile leaves the tile above the middle. The next step waits for
  // the end of the camera movement, because PlaceBelowTile reads where the tile is on the screen.
  place.y -= kAboveMiddle;
  zgame::CZGUtils::FocusDestinationToScreenCenter(place, zgame::CZGUtils::GetCurrentLevelScale(), 0.2,
                                                  [teleport] { WorldmapBuilding_EventOpenTeleportPage(teleport); });
}

// Another kingdom may have come into view while a dialog was open.
void WorldmapBuilding_EventOpenTeleportPage(const Teleport& teleport) {
  const MapTarget& target = teleport.target;
  if (target.server != GetAccountData().GetCurrentViewServerID()) return;
  if (teleport.mode == TELEPORT_MODE_IMMIGRATE) return Immigrate(target);
  WorldmapBuilding_OpenTeleportPositionPage(target.tile.x, target.tile.y);
}

void WorldmapBuilding_OpenTeleportPositionPage(int tileX, int tileY) {
  // Kingdom and type are fixed for this page. The cost is worked out again when the player's items
  // change, but IsOurLand runs once, in the capture, so the land counts as it was at opening.
  const int server = GetAccountData().GetCurrentViewServerID(), type = worldmap_GetAwsomeRelocateType();
  const Tile tile{tileX, tileY};
  const Page page = TeleportPage_Open({.server = server,
                                       .cost = [=, ourLand = IsOurLand(tile)] { return CostOf(server, ourLand); },
                                       .move = [=] { Confirm(type, server, tile); }});
  PlaceBelowTile(UI_GetNode(page, "Panel"), tile);
}

bool WorldmapBuilding_CheckTeleportLandEnable(int x, int y) {
  // Valid coordinates run from 0 to the width or height minus 1. This comes first, so the lookups
  // below get tiles of the map.
  if (x < 0 || y < 0 || x >= g_WildMapWidth || y >= g_WildMapHeight) return false;
  if (GetActorManager().FindWildMapLandingByTilePos(x, y)) return false;
  // Other kinds of building don't count as an obstacle here.
  const int kind = GetActorManager().FindWildMapBuildingByTilePos(x, y).GetType();
  return kind != enActorType_WildCityBuilding && kind != enActorType_WildAllianceBuilding;
}

MODULE(Maps, Teleport) {
  state = {};
  Ack_On(SERVER_IMMIGRATION_REQ, OnImmigration);
  TileMenu_OnTouch(MENUFUNC_Teleport, WorldmapBuilding_EventTeleport);
  // Both buttons share one handler, since CostOf and Confirm recognize the dragon battle by its
  // server ID.
  TileMenu_OnTouch(MENUFUNC_Dragon, WorldmapBuilding_EventTeleport);
  TileMenu_OnTouch(MENUFUNC_Immigrate, WorldmapBuilding_EventImmigrate);
}
