#pragma once

// Lists and tabs of the treasure pages.
enum : int {
  ENUM_HALIDOM_OWN = 1,
  ENUM_HALIDOM_NOTOWN,
  ENUM_HALIDOM_READYTOCOMPOSE = 4,
};

enum : int {
  ENUM_HALIDOM_LEVEL_UP = 1,
  ENUM_HALIDOM_STAR_UP,
  ENUM_HALIDOM_GEAR,
};

enum : int {
  ENUM_HALIDOM_TAB_BAG = 1,
  ENUM_HALIDOM_TAB_NOTYET,
  ENUM_HALIDOM_CUT_MATERIAL = 36,
  ENUM_HALIDOM_CUT_SPLINTER,
  ENUM_HALIDOM_CUT_NOTYET,
};

// The tabs of the treasure draw, one for each chest.
enum : int {
  ENUM_HALIDOM_TAB_GREEN = 1,
  ENUM_HALIDOM_TAB_BLUE,
  ENUM_HALIDOM_TAB_PURPLE,
  ENUM_HALIDOM_TAB_GOLDEN,
};
