#pragma once

// What a monster of the map is at the moment. 0 for a monster without a special state.
enum : int {
  MONSTER_REBEL = 1,
  MONSTER_DRAGON,
  INVASION_REBEL,
  ATTACK_PRIVATE_REBEL,
  BARBARIAN_REBEL,
  BUILDING_REBEL,
  XUEXISI_REBEL,
  MAP_LAND_REBEL,
  MAP_LIFE_REBEL,
  FOOTBALL_REBEL,  // the ball of the football event
  DOOR_REBEL,      // a goal
  SEA_PVP_BOX,
  SEA_PVP_AIRDROP,
  SEA_PVP_GRAVE,
};

// Kinds of monster.
enum : int {
  REBEL_NORMAL = 1,
  REBEL_BARBARIAN,
  REBEL_NEW_MONSTER,
  REBEL_BUILDING,
};

// Whether the player may attack it.
constexpr int REBEL_CAN_BE_ATTACK = 1;

// Kinds of the page of other enemies.
enum : int {
  OTHER_ENEMY_TYPE_TEMPLE,
  OTHER_ENEMY_TYPE_PERSIAN,
  OTHER_ENEMY_TYPE_BOSS,
  OTHER_ENEMY_TYPE_Dragon,
};

// The Persian invasion, as the player's alliance sees it.
enum : int {
  PERSIAN_INVASION_UNJOIN = 1,
  PERSIAN_INVASION_READY,
  PERSIAN_INVASION_IN_PROGRESS,
  PERSIAN_INVASION_FINISH,
};

// User IDs that stand for nobody: owners of the game's own marches.
enum : int {
  PERSIAN_INVASION_UID = 1,
  PERSIAN_INVASOION_ELITE_UID,
  BARBARIAN_REBEL_UID,
  FOOTBALL_ROBOT_UID,
};
