#pragma once

// Operations on constellations and runes (see also Enum/Gear.h).
enum : int {
  STAR_EQUIP_OPTYPE_EQUIP = 1,
  STAR_EQUIP_OPTYPE_UNEQUIP,
  STAR_EQUIP_OPTYPE_LOCK,
  STAR_EQUIP_OPTYPE_UNLOCK,
  STAR_EQUIP_OPTYPE_UPGRADE,
  STAR_EQUIP_OPTYPE_DISTORY_STAR,
};
static_assert(STAR_EQUIP_OPTYPE_UNEQUIP == 2 && STAR_EQUIP_OPTYPE_DISTORY_STAR < 7);

// How the player's constellations have changed.
enum : int {
  STAR_EQUIP_ADD = 1,
  STAR_EQUIP_OPEN_CHEST,
  STAR_EQUIP_UPDATE,
  STAR_EQUIP_DEL,
  STAR_EQUIP_CAP_EXPANSION,
};

// How the bag is sorted. The buttons StarOrder1 to StarOrder5 have the same numbers.
enum : int {
  STAR_SORT_TYPE_STAR_HIGH = 1,
  STAR_SORT_TYPE_TYPE_HIGH = 5,
};

// The status of a divination, and operations on it.
enum : int {
  STAR_PROG_ENUM_STATUS_IDLE,
  STAR_PROG_ENUM_STATUS_WAITING,
  STAR_PROG_ENUM_STATUS_RUNNING,
  STAR_PROG_ENUM_STATUS_FIN,
};

enum : int {
  STAR_PROG_OPTYPE_ADD = 1,
  STAR_PROG_OPTYPE_DEL,
  STAR_PROG_OPTYPE_GET,
};

// Three constellations, and their effects.
enum : int {
  STAR_JUXIE = 4,
  STAR_SHIZI,
  STAR_CHUNV,
  STAR_EFFECT_JUXIE = 116,
  STAR_EFFECT_SHIZI,
  STAR_EFFECT_CHUNV,
};

// Views of the constellation pages.
enum : int {
  ENUM_BAG_TYPE_NORMAL = 1,
  ENUM_BAG_TYPE_SET,
};

enum : int {
  ENUM_FILTER_SET = 1,
  ENUM_FILTER_POSITION,
};

enum : int {
  ENUM_SET_BAG_TYPE_BLOCK = 1,
  ENUM_SET_BAG_TYPE_COLUMN,
};

enum : int {
  ENUM_CONSTELLATION_ENHANCE_TYPE_LEVEL = 1,
  ENUM_CONSTELLATION_ENHANCE_TYPE_STAR,
};

enum : int {
  ENUM_SUMMON_CONSTELLATION_NORMAL = 1,
  ENUM_SUMMON_CONSTELLATION_PREVIEW,
};

// What the player pays an item for: to unequip a constellation, or to replace it with another one.
enum : int {
  G_CONSTELLATION_TYPE_TAKEOFF = 1,
  G_CONSTELLATION_TYPE_SWAP,
};
