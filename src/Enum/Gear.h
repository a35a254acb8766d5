#pragma once

// Where a piece is worn.
enum : int {
  EQUIP_TYPE_WEAPON = 1,
  EQUIP_TYPE_ARMOR,
  EQUIP_TYPE_SECOND_WEAPON,
  EQUIP_TYPE_GAITER,
  EQUIP_TYPE_HELMAT,
  EQUIP_TYPE_JEWELRY,
};
static_assert(EQUIP_TYPE_JEWELRY == 6);

// The forge.
enum : int {
  EQUIP_COMPOSE = 1,
  EQUIP_UPGRADE,
};

constexpr int EQUIP_STATUS_FORGE = 1;

// What became of a piece.
enum : int {
  EQUIPMENT_GAINED = 1,
  EQUIPMENT_CHANGED,
  EQUIPMENT_GONE,
};

// Plans of what to wear.
enum : int {
  UNLOCK_EQUIP_PLAN = 1,
  CHANGE_PLAN_NAME,
  SAVE_EQUIP_PLAN,
  USE_EQUIP_PLAN,
};

// What became of runes.
enum : int {
  RUNES_GAINED = 1,
  RUNES_GONE,
  RUNES_COMPOSED,
  RUNES_CAPACITY,
};

constexpr int RUNE_OPEN_HOLE = 7;  // beside the STAR_EQUIP_OPTYPE_ numbers, which runes share with constellations
