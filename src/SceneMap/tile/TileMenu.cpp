/*
 * Connects a tap on the map with the menu and its commands. TileMenu_TargetAt selects the tile and
 * records what the menu offers, TileMenu_Run calls the command registered for a function number,
 * and TileMenu_Changed compares the recorded offer with the present one to refresh an open menu.
 * The menu is either a panel or a ring, and temples have one of their own.
 */
#include "SceneMap/tile/TileMenu.h"

#include <map>

#include "Cinematic/Guide.h"
#include "Enum/Guide.h"
#include "Enum/Monster.h"
#include "Olympus/HolderMenu.h"
#include "Olympus/Temples.h"
#include "SceneMap/tile/TileFunctions.h"
#include "SceneMap/tile/TilePanel.h"
#include "SceneMap/tile/TileRing.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Session.h"
#include "host/Kept.h"
#include "outside/UserOption.h"
#include "protobuf/map2.pb.h"

namespace {
// The contents of the open menu. If they change, the menu is refreshed.
struct Offer {
  std::vector<std::vector<int>> functions;
  // Compared as well, so the menu is also refreshed when the tile changes hands but the commands
  // stay the same.
  int64_t holder = 0;
  bool operator==(const Offer&) const = default;
};
struct State {
  Offer m_offer;
} state;

Offer OfferOf(const MapTarget& target) { return {TileMenu_Rows(target), TileMenu_Holder(target)}; }

// Created at the first call, so commands can be registered however early.
std::map<int, TileCommand>& Commands() {
  static Kept<std::map<int, TileCommand>> commands;
  return *commands;
}
}  // namespace

// A second command for the same number replaces the first.
void TileMenu_OnTouch(int function, TileCommand command) { Commands()[function] = command; }

void TileMenu_Run(int function, const MapTarget& target, const TileChoice& choice) {
  // The object has left, and another one may be there now.
  if (target.kind != enActorType_None && !target.object) return StartClosePanel();
  const auto found = Commands().find(function);
  if (found == Commands().end()) return NotAvailable("TileMenu_Run");
  found->second(MapTarget(target), choice);  // a copy: the command closes the menu, which clears its target
}

// Returns nothing if the object has left or if a group of warriors is not a barbarian camp. The
// tile has been selected even then.
std::optional<MapTarget> TileMenu_TargetAt(zgame::Tile tile) {
  const MapTarget& target = WildMap_Select(tile);
  if (target.kind != enActorType_None && !target.object) return {};
  const bool monster = target.kind == enActorType_WildGroupWarrior;
  if (monster && target.object.GetTile()->rebel().stat() != BARBARIAN_REBEL) return {};
  WorldmapBuilding_InitBuildMenuParams(target.object);
  // TileMenu_Changed compares with this, so it must be stored for each new target.
  state.m_offer = OfferOf(target);
  return target;
}

// Another player may take the tile while its menu is open.
void TileMenu_Changed(const zgame::CWildMapBuilding& thing) {
  const MapTarget& target = WildMap_GetTarget();
  // These are copies, so they stay valid if the target changes while the menu is rebuilt.
  const auto [x, y] = target.tile;
  if (target.object != thing || !(TilePanel_IsOpen() || TileRing_IsOpen()) || OfferOf(target) == state.m_offer) return;
  if (TilePanel_IsOpen()) WorldmapBuilding_OpenBuildingPopPanelMenu(0, x, y);
  else WorldmapBuilding_SetMapBuildingMenu(0, x, y);
}

void WorldmapBuilding_InitBuildMenuParams(const zgame::CWildMapBuilding& building) {
  if (building) WildMap_Select({building.GetTilePosX(), building.GetTilePosY()});
  // Anything but a barbarian camp sets REBEL_NORMAL, so the type of an earlier selection does not
  // linger.
  const bool camp = building.GetTile()->rebel().stat() == BARBARIAN_REBEL;
  WildMap_SetCurrentAttackRebelType(camp ? REBEL_BARBARIAN : REBEL_NORMAL);
}

void WorldmapBuilding_OpenMapBuildingMenu(int sequenceID, int tileX, int tileY) {
  if (WildMap_GetTarget().kind == enActorType_WildTempleBuilding)
    return WorldMap_OpenTemplePopMenu(WildMap_GetTarget().object);
  // The panel is used on the sea battle server even if the account setting asks for the ring.
  if (Util_IsOnSeaBattleServer() || AccountData_GetMapMenuStyleFlag())
    return WorldmapBuilding_OpenBuildingPopPanelMenu(sequenceID, tileX, tileY);
  const Node ring = WorldmapBuilding_SetMapBuildingMenu(sequenceID, tileX, tileY);
  if (!ring) return;
  // The opening action and the camera move belong to this function alone, so a refresh by
  // TileMenu_Changed does not repeat them.
  WorldmapBuilding_RunMenuAction(ring);
  WorldmapBuilding_WildBuildingMenuAjustCamera(ring);
}

void WorldmapBuilding_RefreshBuildingMenu(const protocol::ResTileDetail& resource) {
  TilePanel_ShowResource(resource);
  TileRing_ShowResource(resource);
}

void EventClickForPlayerInfomation(const zgame::Node& button) { UserOption_PlayerInfo_Request(button.getInt64UserData()); }

// Closes each form of the menu without asking which one is open. The guide is told last, when they
// are closed.
void StartClosePanel() {
  worldmap_CloseCurActivePanel();
  WorldmapBuilding_CloseBuildingPopPanelMenu();
  HolderMenu_Close();
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_MapMenuClose);
}

// The page name must match the one that TileInfo.cpp opens for resources and temples, or the page
// would stay open.
void WorldmapBuilding_EventMenuTimeEnd() {
  StartClosePanel();
  UI_ClosePageLayerByName("UI/wildbuilding_info");
}
void WorldmapBuilding_EventLandTimeEnd() {
  StartClosePanel();
  UI_ClosePageLayerByName("UI/wildlandbuilding_info");
}
