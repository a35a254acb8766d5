#pragma once

// The phases of a sea battle, and the status of a round in the schedule.
enum : int {
  SEA_WAIT_USER_JOIN = 1,
  SEA_WAR_START,
  SEA_WAR_END,
};

enum : int {
  SEA_PVP_BATTLE_STATUS_WAITING = 1,
  SEA_PVP_BATTLE_STATUS_FIGHTING,
  SEA_PVP_BATTLE_STATUS_END,
};

// A player's requests for a round: to sign up, to join the queue and to leave it. Responses contain the same numbers.
enum : int {
  SEA_PVP_SIGN_UP = 1,
  SEA_PVP_QUEUE,
  SEA_PVP_LEAVE_QUEUE,
};

// Why a ship has left the battle.
enum : int {
  SEA_QUIT_HIT = 1,
  SEA_QUIT_STORM,
  SEA_QUIT_ESCAPE,
  SEA_QUIT_WIN,
};

// The actions of a computer player's ship.
enum : int {
  SEA_ROBOT_NORMAL,
  SEA_ROBOT_MOVE,
  SEA_ROBOT_SCOUT,
  SEA_ROBOT_ATTACK,
  SEA_ROBOT_MOVE_FINISH,
  SEA_ROBOT_SCOUNT_FINISH,
  SEA_ROBOT_ATTACK_FINISH,
};

// The highest of the four ranks, and the value for players without a rank.
enum : int {
  SEA_PVP_BATTLE_RANK_KING = 4,
  SEA_PVP_BATTLE_RANK_NO_GRADE = 99,
};

// The types of rankings, and of rewards: for one round and for the season.
enum : int {
  SEA_PVP_EVENT_SCENE_RANK = 1,
  SEA_PVP_EVENT_TOTAL_RANK,
};

enum : int {
  SEA_PVP_EVENT_SCENE_REWARD = 1,
  SEA_PVP_EVENT_TOTAL_REWARD,
};

// The ship's bag: its parts and operations.
enum : int {
  SEA_PVP_PACKAGE_TYPE_ITEM = 1,
  SEA_PVP_PACKAGE_TYPE_EQUIPMENT,
};

enum : int {
  SEA_PVP_PACKAGE_USE_ITEM = 1,
  SEA_PVP_PACKAGE_DISCARD_ITEM,
};

// The slots for the ship's gear. Its page loops over them from first to last.
enum : int {
  SEA_PVP_EQUIPMENT_POS_ATTACK = 1,
  SEA_PVP_EQUIPMENT_POS_DEFENSE,
  SEA_PVP_EQUIPMENT_POS_HEATH,
  SEA_PVP_EQUIPMENT_POS_VIEW,
  SEA_PVP_EQUIPMENT_POS_MARCH,
};
static_assert(SEA_PVP_EQUIPMENT_POS_MARCH == SEA_PVP_EQUIPMENT_POS_ATTACK + 4);

enum : int {
  SEA_PVP_EQUIPMENT_REMOVE_ITEM = 1,
  SEA_PVP_EQUIPMENT_DISCARD_ITEM,
};

enum : int {
  ENUM_MANAGE_TYPE_ITEM = 1,
  ENUM_MANAGE_TYPE_GEAR,
};

// The server receives a message when this page opens or closes.
constexpr int PAGE_MANAGEMENT_OF_SEA_PVP_EVENT = 1;
