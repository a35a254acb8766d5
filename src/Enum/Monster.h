#pragma once

// Special monsters on the world map, and other objects that the server sends as monsters; 0 for a normal monster.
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

// The types of monsters.
enum : int {
  REBEL_NORMAL = 1,
  REBEL_BARBARIAN,
  REBEL_NEW_MONSTER,
  REBEL_BUILDING,
};

// The player can attack the monster.
constexpr int REBEL_CAN_BE_ATTACK = 1;

// The types of special enemies that share one page (SceneMap/tile/OtherEnemy.h).
enum : int {
  OTHER_ENEMY_TYPE_TEMPLE,
  OTHER_ENEMY_TYPE_PERSIAN,
  OTHER_ENEMY_TYPE_BOSS,
  OTHER_ENEMY_TYPE_Dragon,
};

// The status of the Persian invasion for the player's alliance.
enum : int {
  PERSIAN_INVASION_UNJOIN = 1,
  PERSIAN_INVASION_READY,
  PERSIAN_INVASION_IN_PROGRESS,
  PERSIAN_INVASION_FINISH,
};

// The user IDs of computer enemies, and of the ball in the football event.
enum : int {
  PERSIAN_INVASION_UID = 1,
  PERSIAN_INVASOION_ELITE_UID,
  BARBARIAN_REBEL_UID,
  FOOTBALL_ROBOT_UID,
};
