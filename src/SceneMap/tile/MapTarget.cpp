/*
 * Keeps the current selection on the world map and turns taps into the fitting page or menu. A tap
 * on an object or on the ground first passes filters for the scene and the tile; then the open
 * pages close, a fresh target is built and stored, and the page opens. Storing comes before
 * opening because pages read the selection through WildMap_GetTarget. The selection and the kind
 * of the next attack share one state, which the module resets.
 */
#include "SceneMap/tile/MapTarget.h"

#include "Enum/GameState.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "Olympus/PopMenu.h"
#include "SceneMap/map/GameLevel.h"
#include "SceneMap/map/MarchPage.h"
#include "SceneMap/tile/MonsterPages.h"
#include "SceneMap/tile/TileMenu.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Description.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Text.h"
#include "event/ranks/MapEnemies.h"
#include "event/topbattle/KickBall.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Audio.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

using zgame::CBaseActor;
using zgame::CWildMapBuilding;
using zgame::Tile;

namespace {
struct State {
  MapTarget m_target;
  // Kept apart from the target, so a new selection doesn't change the kind of attack.
  int m_attackKind = REBEL_NORMAL;
} state;

int GameState() { return GetGameLogicManager().GetCurrentStateType(); }
int ServerInView() { return GetAccountData().GetCurrentViewServerID(); }

// Returns whether the player only watches the scene: a trailer or a battle. Taps on its map select nothing.
bool IsOnlyWatched() {
  const int scene = GameState();
  return scene == enGameState_MapTrailer || scene == enGameState_TaskBoss || scene == enGameState_SLGBattle;
}

bool IsMonster(const CBaseActor& actor) {
  return actor.GetType() == enActorType_WildGroupWarrior || actor.GetType() == enActorType_WildSingleWarrior;
}

void OpenMenu(const MapTarget& target) {
  WorldmapBuilding_OpenMapBuildingMenu(target.object.GetWildMapBuildingSequnceId(), target.tile.x, target.tile.y);
}
void OpenMonsterMenu(const MapTarget& target) {
  WorldmapBuilding_OpenWildRebelMenu(target.object.GetWildMapBuildingSequnceId(), target.tile.x, target.tile.y);
}

// Opens the page of the army that is moving at this position. Returns false if there is none.
bool OpenArmyAt(zgame::Point onMap) {
  const int id = GetActorManager().GetArmyUIDByTouchPos(onMap);
  // An army that isn't moving doesn't count, so the tap goes on to the tile beneath it.
  if (!GetActorManager().FindArmyByUniID(id).IsCurrentActionAt(enActionState_Move)) return false;
  GameLevel_OpenMapArmyDetail(id);
  return true;
}

void OpenBoss(const MapTarget& target) {
  if (!g_MonsterEventInfo) return Tip("LC_ALERT_SIGNIN_IS_OVER");
  const int boss = target.object.GetTile()->rebel().cfgid();
  // The dragon gets the monster menu only on the dragon battle server. Elsewhere it opens by its
  // configuration ID, as other bosses do.
  if (boss == kDragonBoss && target.server == Util_GetDragonBattleServerID()) return OpenMonsterMenu(target);
  Event_BossOpen(boss);
}

void OpenMonster(const MapTarget& target) {
  const CWildMapBuilding& monster = target.object;
  const int id = monster.GetWildMapBuildingSequnceId(), kind = monster.GetTile()->rebel().stat();
  const auto [x, y] = target.tile;
  // These sea objects share the monster type. They are handled before the checks for dead or
  // fighting monsters, which therefore don't block them.
  if (kind == SEA_PVP_BOX || kind == SEA_PVP_GRAVE || kind == SEA_PVP_AIRDROP)
    return WorldmapBuilding_OpenSeaPVPBoxMenu(id, x, y);
  // A dead army opens nothing. A fight blocks ordinary monsters too, but a boss can still be
  // opened during one.
  const bool boss = kind == MONSTER_REBEL || kind == MONSTER_DRAGON;
  if (monster.IsArmyAllDie() || (!boss && WildMap_CheckRebelNowPositionFighting(monster))) return;
  switch (kind) {
    case MONSTER_REBEL:
    case MONSTER_DRAGON: return OpenBoss(target);
    case INVASION_REBEL: return WorldmapBuilding_OpenInvationRebelPage(id, x, y);
    case FOOTBALL_REBEL: return TopBattle_Event_KickBall_OpenPage(x, y);
    case DOOR_REBEL:
      return Util_ShowDescription(GetGameTextChar("LC_EVENT_FootBallDoor_Title"),
                                  GetGameTextChar("LC_EVENT_FootBallDoor_tips_1"));
    default: return OpenMonsterMenu(target);
  }
}

// Opens the page of the guards if no alliance holds or captures the temple, otherwise the menu. There are no guards in the
// top battle, nor at outer temples in a kingdom war.
void OpenTemple(const MapTarget& target) {
  const protocol::ProTempleTile& temple = target.object.GetTile()->temple();
  // Both times must be 0, since a temple without an alliance may already be in the middle of a
  // capture.
  const bool wild = target.server != Util_GetTopBattleServerID() && target.object.GetAllianceId() <= 0 &&
                    temple.chgownbegintime() == 0 && temple.chgownendtime() == 0;
  if (!wild || target.object.IsOuterTempleInKVK()) return OpenMenu(target);
  // On the dragon battle server a temple that nobody holds opens nothing.
  if (target.server != Util_GetDragonBattleServerID()) OpenMonsterMenu(target);
}

void OpenRoyalCity(const MapTarget& target) {
  if (target.server == Util_GetDragonBattleServerID()) return;
  if (GetMapManager().IsOlympusRoyalWarLocked()) return Tip("LC_TopBattlefield_close_zone_tips");
  // An alliance is required only while the royal war is enabled; otherwise the menu opens for
  // players without one as well.
  if (GetAccountData().GetPlayerAllianceID() <= 0 && GetMapManager().IsOlympusRoyalWarEnable())
    return Tip("LC_ALERT_not_in_alliance");
  Olympus_OpenPopMenu();
}

// The order decides which page wins. Monsters come first, temples and royal buildings next, and
// the rebel state is tested only for what is left.
void Open(const MapTarget& target) {
  const CWildMapBuilding& object = target.object;
  if (IsMonster(object)) return OpenMonster(target);
  switch (object.GetType()) {
    case enActorType_WildTempleBuilding: return OpenTemple(target);
    case enActorType_WildRoyalBuilding: return OpenRoyalCity(target);
  }
  if (object.GetInRebelState()) return OpenMonsterMenu(target);
  const bool land = object.GetType() == enActorType_WildLandBuilding;
  const zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  // A moving army may be drawn over plain land, so it takes precedence there. The touch is
  // converted from screen to map position, because the army is looked up by its exact place and
  // not by tile.
  if (land && OpenArmyAt(map.GetMapPosByScreenPos(object.GetWidget().getTouchEndPosition()))) return;
  OpenMenu(target);
}
}  // namespace

const MapTarget& WildMap_GetTarget() { return state.m_target; }
void WildMap_SetTarget(MapTarget target) { state.m_target = std::move(target); }
void WildMap_SetDetails(Tile tile, const Held<protocol::TileDetailInfo>& details) {
  // Details may arrive after the player has selected another tile. Those for (10, 20) are dropped
  // when (11, 20) is selected by then, so they can't end up on the wrong target.
  if (state.m_target.tile == tile) state.m_target.details = details;
}
// Looks for a building first and for a landing only if there is none. The details stay empty, so
// building a new target for the same tile loses those already received.
MapTarget WildMap_TargetAt(Tile tile) {
  MapTarget target;
  target.object = WildMap_GetMapActorByPos(tile.x, tile.y);
  if (!target.object) target.object = GetActorManager().FindWildMapLandingByTilePos(tile.x, tile.y);
  target.kind = target.object.GetType();
  target.tile = tile;
  target.server = ServerInView();
  target.ground = zgame::CZGUtils::GetGIDFromTile(tile.x, tile.y);
  return target;
}
const MapTarget& WildMap_Select(Tile tile) {
  // Keeping the target of the same tile preserves its details and the ground value set by a tap.
  if (state.m_target.tile != tile) state.m_target = WildMap_TargetAt(tile);
  return state.m_target;
}

void WildMap_ClickBaseActor(const CBaseActor& actor) {
  if (!actor || IsOnlyWatched()) return;
  GameLevel_ResetMainMenuBarDownAction();
  const CWildMapBuilding object(actor);
  // The type is checked before the tile data is read, as the actor may be an army without a tile.
  if (!worldmap_CheckIsWildBuildingActor(object) || object.GetTile()->rebel().stat() == ATTACK_PRIVATE_REBEL) return;
  const MapTarget target = WildMap_TargetAt({object.GetTilePosX(), object.GetTilePosY()});
  MapPages_Close();
  WildMap_SetTarget(target);
  Open(target);
  // The sound follows the type of the object, even if Open showed just a tip or nothing at all.
  zgame::PlayEffect(object.GetType() == enActorType_WildLandBuilding ? "UI_GameMenu_Tap_Empty.ogg"
                                                                     : "UI_GameMenu_Select.ogg");
}

// The filters run from the cheapest refusal to the selection. Until MapPages_Close, a rejected tap
// leaves both the open pages and the selection as they were.
void WildMap_ClickEmptyMap(int tileX, int tileY, int tileGID, double mapPosX, double mapPosY) {
  const zgame::CAccountData& account = GetAccountData();
  if (IsOnlyWatched()) return;
  // In the sea battle only sea tiles react; other ground is ignored without a tip.
  if (Util_IsOnSeaBattleServer() && tileGID != enPlusMapGIDSeaBattleSeaTile) return;
  GameLevel_ResetMainMenuBarDownAction();
  if (Util_IsOnSeaBattleServer() && !account.CheckInSeaBattleVisibleRange(tileX, tileY))
    return Tip("LC_EVENT_Sea_ClickMist");
  if (tileGID == enPlusMapGIDUnOpenedRegion) {
    const int days = GetMapManager().GetServerNextAreaOpenedDays(ServerInView());
    return Tip("LC_MAP_Map_Expand_Tip", {days});
  }
  MapPages_Close();
  // Opening an army leaves the previous selection in place, because the target is stored only
  // further below.
  if (OpenArmyAt({mapPosX, mapPosY})) return;
  // This ground belongs to large buildings, so a tap on it closes the pages but selects nothing.
  if (tileGID == enPlusMapGIDTempleTile || tileGID == enPlusMapGIDOlmpusCenterMountainTile) return;
  MapTarget target = WildMap_TargetAt({tileX, tileY});
  // The tapped ground value replaces the one that WildMap_TargetAt looked up.
  target.ground = tileGID;
  WildMap_SetTarget(target);
  OpenMenu(target);
}

void WildMap_ReleaseBuildingActor(int tileX, int tileY) {
  MapTarget& target = state.m_target;
  if (target.tile != Tile{tileX, tileY} || target.kind == enActorType_None) return;
  // The object is emptied only if no building is found on the tile any more. Tile and kind remain,
  // so WildMap_IsClickEmpty still returns false afterwards.
  if (!WildMap_GetMapActorByPos(tileX, tileY)) target.object = {};
  // Pages close only in the world map state; in other states just the object is cleared.
  if (!target.object && GameState() == enGameState_WildMap) TilePages_Close();
}

CWildMapBuilding WildMap_GetCurrSelectedMapActor() { return state.m_target.object; }
CWildMapBuilding WildMap_GetMapActorByPos(int x, int y) { return GetActorManager().FindWildMapBuildingByTilePos(x, y); }
Tile WildMap_GetCurrentClickPosition() { return state.m_target.tile; }
bool WildMap_IsClickEmpty() { return state.m_target.kind == enActorType_None; }
bool WildMap_IsTileEffectByBuffer() {
  const int kind = state.m_target.kind;
  return kind == enActorType_WildCityBuilding || kind == enActorType_WildTempleBuilding ||
         kind == enActorType_WildRoyalBuilding;
}

// A single warrior is fighting if its action is neither none nor standing. A group is judged by
// its tile instead, where -1 means no fight. Other types never count as fighting.
bool WildMap_CheckRebelNowPositionFighting(const CWildMapBuilding& monster) {
  switch (monster.GetType()) {
    case enActorType_WildSingleWarrior:
      return !monster.IsCurrentActionAt(enActionState_NULL) && !monster.IsCurrentActionAt(enActionState_Stand);
    case enActorType_WildGroupWarrior:
      return GetActorManager().GetTileInFightingData(monster.GetTilePosX(), monster.GetTilePosY()) != -1;
    default: return false;
  }
}

bool worldmap_CheckIsWildBuildingActor(const CBaseActor& actor) {
  // Relies on the order of the enum: the types from WildResBuilding to WildRoyalBuilding, both
  // included, must stay together.
  return actor.GetType() >= enActorType_WildResBuilding && actor.GetType() <= enActorType_WildRoyalBuilding;
}

void WildMap_SetCurrentAttackRebelType(int kind) {
  state.m_attackKind = kind == REBEL_BARBARIAN || kind == REBEL_NEW_MONSTER ? kind : REBEL_NORMAL;
}
int WildMap_GetCurrentAttackRebelType() { return state.m_attackKind; }

// A fresh State drops the target with its held details and sets the attack kind back to
// REBEL_NORMAL.
MODULE(Maps, MapTarget) { state = {}; }
