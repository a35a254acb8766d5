#include "SceneMap/MonsterPages.h"

#include "Enum/Tile.h"
#include "SceneMap/KingdomNotice.h"
#include "SceneMap/MapTarget.h"
#include "SceneMap/TileMenu.h"
#include "SceneMap/TileQuestion.h"
#include "core/Waiting.h"
#include "outside/NotAvailable.h"

void WorldmapBuilding_OpenWildRebelMenu(int, int x, int y) {
  if (RefusedAbroad()) return;
  WaitingConnnect_Start();
  WorldMapMsg_ReqTileDetailInfo(x, y, REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE);
}
void WorldmapBuilding_OpenSeaPVPBoxMenu(int, int x, int y) {
  WaitingConnnect_Start();
  WorldMapMsg_ReqTileDetailInfo(x, y, REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE);
}

void WorldmapBuilding_OpenInvationRebelPage(int, int, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenRebelPage(const protocol::RebelTileDetail&, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenRebelPageNew(const protocol::RebelTileDetail&, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenXerxesPage(const protocol::RebelTileDetail&, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenRebelBuildingPage(const protocol::RebelTileDetail&, int, int, int) { NotAvailable(__func__); }
void WorldMapMsg_OpenAltarRebelPage(const protocol::RebelTileDetail&) { NotAvailable(__func__); }
void WorldMapMsg_OpenSeaPVPBoxPage(const protocol::RebelTileDetail&) { NotAvailable(__func__); }
void WorldMap_OpenBarBarianMenu(int x, int y, const protocol::RebelTileDetail&) {
  const MapTarget& camp = WildMap_GetTarget();
  if (camp.tile == zgame::Tile{x, y}) WorldmapBuilding_OpenMapBuildingMenu(camp.object.GetWildMapBuildingSequnceId(), x, y);
}
void Event_BossOpen(int) { NotAvailable(__func__); }
void Event_DragonBossOpen(const protocol::RebelTileDetail&) { NotAvailable(__func__); }
void TopBattle_Event_KickBall_OpenPage(int, int) { NotAvailable(__func__); }
