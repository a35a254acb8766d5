#pragma once

// The types of gear. A piece fits into the slot with the number of its type, and jewelry also into slots 7 and 8.
enum : int {
  EQUIP_TYPE_WEAPON = 1,
  EQUIP_TYPE_ARMOR,
  EQUIP_TYPE_SECOND_WEAPON,
  EQUIP_TYPE_GAITER,
  EQUIP_TYPE_HELMAT,
  EQUIP_TYPE_JEWELRY,
};
static_assert(EQUIP_TYPE_JEWELRY == 6);

// The operations of the forge.
enum : int {
  EQUIP_COMPOSE = 1,
  EQUIP_UPGRADE,
};

constexpr int EQUIP_STATUS_FORGE = 1;

// How a piece of gear has changed.
enum : int {
  EQUIPMENT_GAINED = 1,
  EQUIPMENT_CHANGED,
  EQUIPMENT_GONE,
};

// Operations on gear plans. A plan stores a set of equipped pieces.
enum : int {
  UNLOCK_EQUIP_PLAN = 1,
  CHANGE_PLAN_NAME,
  SAVE_EQUIP_PLAN,
  USE_EQUIP_PLAN,
};

// How the player's runes have changed.
enum : int {
  RUNES_GAINED = 1,
  RUNES_GONE,
  RUNES_COMPOSED,
  RUNES_CAPACITY,
};

constexpr int RUNE_OPEN_HOLE = 7;  // an operation on runes; the others are in Enum/Constellation.h, as STAR_EQUIP_OPTYPE_...
