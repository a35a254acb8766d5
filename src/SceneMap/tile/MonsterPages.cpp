/*
 * Opens the pages and menus of monsters, bosses, invasions and barbarian camps. A tap on a wild
 * monster or a sea box selects the tile and then requests its details; other functions here take
 * received details and pass a kind and a monster ID to the shared page for other enemies. That
 * page works on the selected target, so the right tile must be selected before it opens.
 */
#include "SceneMap/tile/MonsterPages.h"

#include "Enum/EventType.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/tile/DragonBoss.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/OtherEnemy.h"
#include "SceneMap/tile/TileMenu.h"
#include "SceneMap/tile/TileQuestion.h"
#include "UISystem/UI.h"
#include "event/ranks/MapEnemies.h"
#include "protobuf/map.pb.h"

namespace {
// Does nothing if another tile has been selected since, so a late call can't open a menu for a
// tile that the player has left.
void OpenMenu(int x, int y) {
  const MapTarget& target = WildMap_GetTarget();
  if (target.tile == zgame::Tile{x, y})
    WorldmapBuilding_OpenMapBuildingMenu(target.object.GetWildMapBuildingSequnceId(), x, y);
}
}  // namespace

void WorldmapBuilding_OpenWildRebelMenu(int, int x, int y) {
  if (RefusedAbroad()) return;
  // Select before the request: the page that shows the details takes its target from the
  // selection, not from the response.
  WildMap_Select({x, y});
  WorldMapMsg_ReqTileDetailInfo(x, y, REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE);
}
void WorldmapBuilding_OpenSeaPVPBoxMenu(int, int x, int y) {
  WildMap_Select({x, y});
  WorldMapMsg_ReqTileDetailInfo(x, y, REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE);
}

// ---- Temple guards, bosses, invasions

namespace {
void OpenOther(int kind, const protocol::RebelTileDetail& rebel) {
  // Details without an ID or a level are dropped before the shared attack type changes.
  if (rebel.cfgid() <= 0 || rebel.level() <= 0) return;
  WildMap_SetCurrentAttackRebelType(REBEL_NORMAL);
  WorldmapBuilding_OpenOtherEnemyPage(kind, rebel.cfgid());
}
}  // namespace

void WorldMapMsg_OpenRebelPage(const protocol::RebelTileDetail& rebel, int) { OpenOther(OTHER_ENEMY_TYPE_TEMPLE, rebel); }
void WorldMapMsg_OpenSpecialRebelPage(const protocol::RebelTileDetail& rebel, int) {
  OpenOther(OTHER_ENEMY_TYPE_Dragon, rebel);
}

// An invasion camp is opened without a monster ID. 0 is the lowest value the page accepts, and a
// refresh has to pass 0 too, or it won't match the open page.
void Event_PersianOpen() { WorldmapBuilding_OpenOtherEnemyPage(OTHER_ENEMY_TYPE_PERSIAN, 0); }
// Opens the page once the status of the invasion is known, unless another tile was tapped meanwhile.
void WorldmapBuilding_OpenInvationRebelPage(int, int x, int y) {
  WildMap_Select({x, y});
  Event_Ask(ALLIANCE_EVENT_PERSIA, {AskInvasion}, [=] {
    if (WildMap_GetTarget().tile == zgame::Tile{x, y}) Event_PersianOpen();
  });
}

void Event_BossOpen(int monster) {
  if (RefusedAbroad()) return;
  WildMap_SetCurrentAttackRebelType(REBEL_NORMAL);
  WorldmapBuilding_OpenOtherEnemyPage(OTHER_ENEMY_TYPE_BOSS, monster);
}
void Event_DragonBossOpen(const protocol::RebelTileDetail& dragon) {
  if (RefusedAbroad()) return;
  WildMap_SetCurrentAttackRebelType(REBEL_NORMAL);
  WorldMapBuilding_OpenDragonEnemyPage(OTHER_ENEMY_TYPE_BOSS, dragon);
}

// ---- Barbarian camps, strong monsters

// The menu reads the details from the selected target.
void WorldMap_OpenBarBarianMenu(int x, int y, const protocol::RebelTileDetail&) { OpenMenu(x, y); }
void WordMap_OpenBarDragonMenu(int x, int y) { OpenMenu(x, y); }
void WorldMap_OpenBarDesPage() {
  const Page page = UI_OpenPage("UI/Guide_occupy", "LC_OTHER_Heretic_Title");
  Say(page, "Text", "LC_OTHER_Heretic_Des");
}
