#pragma once

// Bit positions in the account's CityStatus.
enum : int {
  CITY_STATUS_SYSTEM_SHIELD,
  CITY_STATUS_SHIELD,
  CITY_STATUS_ANTISCOUT,
  CITY_STATUS_SICKNESS,
};

// Bit positions in the account's UserMisc. USER_MISC_BIT_HIDE_VIP is a bit of MISC_BITS.
enum : int {
  USER_MISC_BIT_HIDE_VIP,
  USER_MISC_BIT_RECOMMEND,
  USER_MISC_BIT_PROTECT_LIMIT,
  USER_MISC_BIT_IN_YALADA,
  USER_MISC_BIT_YALADA,
};

// From where the player jumps to a recommended task.
enum : int {
  RECOMMONTASK_FROM_MAINMENU_UI,
  RECOMMONTASK_FROM_DUNGEON_UI,
};
