#pragma once

// Positions of the bits of the account's CityStatus.
enum : int {
  CITY_STATUS_SYSTEM_SHIELD,
  CITY_STATUS_SHIELD,
  CITY_STATUS_ANTISCOUT,
  CITY_STATUS_SICKNESS,
};

// Positions of the bits of the account's UserMisc and MISC_BITS.
enum : int {
  USER_MISC_BIT_HIDE_VIP,
  USER_MISC_BIT_RECOMMEND,
  USER_MISC_BIT_PROTECT_LIMIT,
  USER_MISC_BIT_IN_YALADA,
  USER_MISC_BIT_YALADA,
};

// What to do once the city has been entered.
enum : int {
  g_maincitystate_EnterFuncType_Building = 1,
  g_maincitystate_EnterFuncType_ExcuteFunc,
  g_maincitystate_EnterFuncType_PersonArenaFightEnd,
  g_maincitystate_EnterFuncType_SLGFightReviewEnd,
  g_maincitystate_EnterFuncType_FocusSign,
  g_maincitystate_EnterFuncType_FocusHole,
  g_maincitystate_EnterFuncType_FocusLibraryItem,
  g_maincitystate_EnterFuncType_OpenDungeon,
  g_maincitystate_EnterFuncType_OpenHero,
  g_maincitystate_EnterFuncType_OpenTitan,
  g_maincitystate_EnterFuncType_OpenSummonPage,
  g_maincitystate_EnterFuncType_OpenArenaMain,
};

// What to do once the world map has been entered.
enum : int {
  g_worldmapstate_EnterFuncType_MapArmyFocus = 1,
  g_worldmapstate_EnterFuncType_SLGFightReviewEnd,
  g_worldmapstate_EnterFuncType_SearchMonsterHole,
  g_worldmapstate_EnterFuncType_ShowTips,
};

// What the loading page does once a state has been entered.
constexpr int g_Loading_EnterFuncType_FocusAnim = 1;

// From where a jump to the recommended task came.
enum : int {
  RECOMMONTASK_FROM_MAINMENU_UI,
  RECOMMONTASK_FROM_DUNGEON_UI,
};
