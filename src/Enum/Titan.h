#pragma once

// Operations to repair a titan.
enum : int {
  TITAN_REPAIR_PROG = 1,
  TITAN_REPAIR_PROG_INSTANT,
  TITAN_REPAIR_PROG_CACEL,
  TITAN_REPAIR_PROG_COMPLETE,
};

// The status of the missions that awaken a titan, and operations on them.
enum : int {
  TITAN_AWAKEN = 1,
  TITAN_MARCH,
  TITAN_REFRESH,
};

enum : int {
  TITAN_CHANGE_TASK = 1,
  TITAN_GET_SCORE,
};

// Lists and tabs of the titan page.
enum : int {
  ENUM_TITAN_OWN = 1,
  ENUM_TITAN_NOTOWN,
  ENUM_TITAN_READYTOCOMPOSE = 4,
};

enum : int {
  ENUM_TITAN_LEVEL_UP = 1,
  ENUM_TITAN_GEAR,
  ENUM_TITAN_STAR_UP,
};

// The tabs of the shop for titan equipment, and its currencies.
enum : int {
  NORMAL_SHOPTYPE = 1,
  HONOR_SHOPTYPE,
};

enum : int {
  COIN_TYPE_1 = 1,  // equipment coins
  COIN_TYPE_2,      // diamonds
  COIN_TYPE_3,      // gold coins
};
