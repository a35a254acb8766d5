/*
 * Opens the menus for monsters on the map. A tap first makes the tile the map's target and asks
 * the server for its details, with a purpose that says which page they are for. The menu functions
 * then store which type of monster is attacked, and open the menu for the target's object.
 */
#include "SceneMap/MonsterPages.h"

#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "SceneMap/KingdomNotice.h"
#include "SceneMap/MapTarget.h"
#include "SceneMap/TileMenu.h"
#include "SceneMap/TileQuestion.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "outside/NotAvailable.h"

namespace {
// A guide may ask for one that nobody has tapped.
void Select(int x, int y) {
  // A tile that is already the target keeps it as it is; only another tile is looked up on the
  // map.
  if (WildMap_GetTarget().tile != zgame::Tile{x, y}) WildMap_SetTarget(WildMap_TargetAt({x, y}));
}
void OpenMenu(int x, int y) {
  const MapTarget& target = WildMap_GetTarget();
  // The player can select another tile while the details are on their way. The menu then stays
  // closed, because its object would no longer belong to these coordinates.
  if (target.tile == zgame::Tile{x, y}) WorldmapBuilding_OpenMapBuildingMenu(target.object.GetWildMapBuildingSequnceId(), x, y);
}
}  // namespace

void WorldmapBuilding_OpenWildRebelMenu(int, int x, int y) {
  // Comes first, so a refusal leaves the target unchanged and starts no waiting.
  if (RefusedAbroad()) return;
  Select(x, y);
  WaitingConnnect_Start();
  WorldMapMsg_ReqTileDetailInfo(x, y, REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE);
}
// Unlike the rebel menu, this one also opens while the player watches another kingdom.
void WorldmapBuilding_OpenSeaPVPBoxMenu(int, int x, int y) {
  Select(x, y);
  WaitingConnnect_Start();
  WorldMapMsg_ReqTileDetailInfo(x, y, REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE);
}

void WorldmapBuilding_OpenInvationRebelPage(int, int, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenRebelPage(const protocol::RebelTileDetail&, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenRebelBuildingPage(const protocol::RebelTileDetail&, int, int, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenAltarRebelPage(const protocol::RebelTileDetail&) { NotAvailable(__func__); }
void WorldMapMsg_OpenSeaPVPBoxPage(const protocol::RebelTileDetail&) { NotAvailable(__func__); }

// The menu reads the rest from the target's details.
void WorldMap_OpenBarBarianMenu(int x, int y, const protocol::RebelTileDetail&) {
  // Stored before the menu opens, so that the type is already there for it.
  WildMap_SetCurrentAttackRebelType(REBEL_BARBARIAN);
  OpenMenu(x, y);
}
void WordMap_OpenBarDragonMenu(int x, int y) {
  WildMap_SetCurrentAttackRebelType(REBEL_NORMAL);
  OpenMenu(x, y);
}
void WorldMap_OpenBarDesPage() {
  const Page page = UI_CreatePageLayerByFileName("UI/Guide_occupy");
  UI_CloseOnTouch(page, "Close");
  Say(page, "Title", "LC_OTHER_Heretic_Title");
  Say(page, "Text", "LC_OTHER_Heretic_Des");
}

void Event_BossOpen(int) { NotAvailable(__func__); }
void Event_DragonBossOpen(const protocol::RebelTileDetail&) { NotAvailable(__func__); }
void TopBattle_Event_KickBall_OpenPage(int, int) { NotAvailable(__func__); }
