#pragma once

// The types of tiles on the world map. Tiles with resources must follow one another, and so must tiles of plain terrain.
enum : int {
  TILE_FARM = 1,
  TILE_LOGGINGCAMP,
  TILE_BARRACKS,
  TILE_MINECAMP,
  TILE_THEATRE,
  TILE_DIAMOND_MINE,
  TILE_ARCHERY_RANGE,
  TILE_STABLE,
  TILE_SIEGE_WORKSHOP,
  TILE_ARENA,
  TILE_BATTLE_STRONGHOLD,  // in the dragon battle; the player can reinforce the army there
  TILE_BATTLE_STAGE,
  TILE_NEST,
  TILE_ALTAR,
  TILE_EVENT_CHRISTMAS_RES,
  TILE_ITEM,
  TILE_FOREST,
  TILE_RUINS,
  TILE_CITY,
  TILE_FORT,
  TILE_LAND,
  TILE_REBEL,
  TILE_TEMPLE,
  TILE_MONUMENT,
  TILE_AIR_DROP,
};
static_assert(TILE_BATTLE_STRONGHOLD == 11 && TILE_BATTLE_STAGE == 12, "as MapTileData.csv has them");

// The terrain of a tile: the keys of MapExtentionTileData.csv.
enum : int {
  enGround_Plain = 1,
  enGround_Water,
  enGround_Hill,
  enGround_Forest,
  enGround_Desert,
};

// More values for the terrain: special areas of the world map.
enum : int {
  enPlusMapGIDUnOpenedRegion = 101,
  enPlusMapGIDOlmpusCloudTile,
  enPlusMapGIDOlmpusEnableTile,
  enPlusMapGIDOlmpusCenterMountainTile,
  enPlusMapGIDTempleTile,
  enPlusMapGIDTopBattleHolyZone,
  enPlusMapGIDTopBattleRestrictedZone,
  enPlusMapGIDSeaBattleSeaTile,
};

// The zoom levels of the world map.
enum : int {
  enWildMapNormalView = 1,
  enWildMapSmallView,
};

// The owner of a building on the world map.
enum : int {
  WildMapBuilding_Relation_None,
  WildMapBuilding_Relation_Self,
  WildMapBuilding_Relation_SelfAlliance,
  WildMapBuilding_Relation_Other,  // another player
};

// Where the ball lands in the football event.
enum : int {
  SOCCER_GROUND = 1,
  SOCCER_TEMPLE,
  SOCCER_MONUMENT,
  SOCCER_DOOR,
};

// Why the details of a tile were requested; 0 without a special reason.
enum : int {
  REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE = 1,
  REQUEST_TILEINFO_FOR_SOCCER,
  REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE,
};

// What is at a map position that a player shares in the chat.
enum : int {
  G_SHARE_POS_TYPE_NONE,
  G_SHARE_POS_TYPE_EMPTY,
  G_SHARE_POS_TYPE_CITY,
  G_SHARE_POS_TYPE_TEMPLE,
  G_SHARE_POS_TYPE_SINGLE_WARRIOR,
  G_SHARE_POS_TYPE_RES,
  G_SHARE_POS_TYPE_GROUP_WARRIOR,
  G_SHARE_POS_TYPE_GROUP_ROYAL,
};

// The commands that a tile's menu offers.
enum : int {
  MENUFUNC_Scout = 1,
  MENUFUNC_Occupy,
  MENUFUNC_Attack,
  MENUFUNC_Teleport,
  MENUFUNC_Rally,
  MENUFUNC_ReinForce,
  MENUFUNC_Gather,
  MENUFUNC_Recall,
  MENUFUNC_Enter,
  MENUFUNC_RecallAll,
  MENUFUNC_Skin,
  MENUFUNC_ResTransport,
  MENUFUNC_RobFaithTitle,
  MENUFUNC_RandomTeleport,
  MENUFUNC_Detail,
  MENUFUNC_PlayerInfo,
  MENUFUNC_LoveTeleport,
  MENUFUNC_Immigrate,
  MENUFUNC_SeaPVPMove,
  ENUFUNC_ReinForceMy,
  MENUFUNC_DragonAttack,
  MENUFUNC_Dragon,
};

// After this many minutes, the overall map requests again who owns the land.
constexpr int REFRESH_OVERALL_VIEW_LAND_DATA_TIME = 60;
constexpr int REFRESH_OVERALL_VIEW_LAND_DATA_TIME_IN_TOPBATTLE = 1;

constexpr int kRoyalCity = 511;  // both coordinates of the royal city's tile
