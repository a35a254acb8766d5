#pragma once

// What a tile of the world map is. The plain terrain is one run, and so is what can be gathered from.
enum : int {
  TILE_FOREST = 1,
  TILE_RUINS,
  TILE_FARM,
  TILE_LOGGINGCAMP,
  TILE_MINECAMP,
  TILE_THEATRE,
  TILE_DIAMOND_MINE,
  TILE_BARRACKS,
  TILE_ARCHERY_RANGE,
  TILE_STABLE,
  TILE_SIEGE_WORKSHOP,
  TILE_ARENA,
  TILE_NEST,
  TILE_ALTAR,
  TILE_EVENT_CHRISTMAS_RES,
  TILE_ITEM,
  TILE_CITY,
  TILE_FORT,
  TILE_LAND,
  TILE_REBEL,
  TILE_TEMPLE,
  TILE_MONUMENT,
  TILE_AIR_DROP,
};
static_assert(TILE_FOREST < TILE_RUINS && TILE_RUINS < TILE_FARM && TILE_FARM < TILE_ITEM && TILE_ITEM < TILE_CITY);

// Marks of special ground in the map's tile layer.
enum : int {
  enPlusMapGIDUnOpenedRegion = 1,
  enPlusMapGIDOlmpusCloudTile,
  enPlusMapGIDOlmpusEnableTile,
  enPlusMapGIDOlmpusCenterMountainTile,
  enPlusMapGIDTempleTile,
  enPlusMapGIDTopBattleHolyZone,
  enPlusMapGIDTopBattleRestrictedZone,
  enPlusMapGIDSeaBattleSeaTile,
};

// How much of the map is in view.
enum : int {
  enWildMapNormalView = 1,
  enWildMapSmallView,
};

// To whom a building of the map belongs.
enum : int {
  WildMapBuilding_Relation_None,
  WildMapBuilding_Relation_Self,
  WildMapBuilding_Relation_SelfAlliance,
  WildMapBuilding_Relation_Other,  // an enemy
};

// Kinds of tile in the football event.
enum : int {
  SOCCER_GROUND = 1,
  SOCCER_TEMPLE,
  SOCCER_MONUMENT,
  SOCCER_DOOR,
};

// Why a tile's details were asked for; 0 for none.
enum : int {
  REQUEST_TILEINFO_FOR_OPEN_REBEL_PAGE = 1,
  REQUEST_TILEINFO_FOR_SOCCER,
  REQUEST_TILEINFO_FOR_SEA_PVP_BOX_PAGE,
};

// What stands on a map position shared into chat.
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

// How many minutes the overall map trusts what it knows of who owns the land.
constexpr int REFRESH_OVERALL_VIEW_LAND_DATA_TIME = 60;
constexpr int REFRESH_OVERALL_VIEW_LAND_DATA_TIME_IN_TOPBATTLE = 1;

constexpr int kRoyalCity = 511;  // both coordinates of the royal city's tile
