#pragma once

// How a fight ended.
enum : int {
  ATK_WIN = 1,
  DEF_WIN,
  RPG_FIGHT_TIMEOUT,
};

// The same on an army. Above enFightResult_March_SpecialBegin, what is added says how it comes home.
enum : int {
  enFightResult_NULL,
  enFightResult_ATK_WIN = ATK_WIN,
  enFightResult_DEF_WIN = DEF_WIN,
  enFightResult_March_SpecialBegin = 100,
};

// Added to enFightResult_March_SpecialBegin.
enum : int {
  MARCH_FLAG_DEFEAT = 1,  // beaten, as its wounded team
  MARCH_FLAG_RES,         // with resources, as its cart
};

// The side from which a report was shared.
enum : int {
  REPORT_SHARE_SIDE_ATTACK = 1,
  REPORT_SHARE_SIDE_DEFENDER,
};

// The side whose troop numbers are asked for.
enum : int {
  G_ATTACK_SIDE = 1,
  G_DEFEND_SIDE,
};

// What a replay shows.
enum : int {
  WILD_PVP_FIGHT_TYPE_SINGLE_BATTLE,
  WILD_PVP_FIGHT_TYPE_SERIES_BATTLE,
  WILD_PVP_FIGHT_TYPE_CHAPTER_SLG_BATTLE,
  WILD_PVP_FIGHT_TYPE_ROGUELIKE_BATTLE,
  WILD_PVP_FIGHT_TYPE_TOWER_BATTLE,
  WILD_PVP_FIGHT_TYPE_ARENA_BATTLE,
};

// How far a replay has come.
enum : int {
  PVPFIGHT_STATE_NONE = -1,
  PVPFIGHT_STATE_START,
  PVPFIGHT_STATE_IN_FIGHT,
  PVPFIGHT_STATE_END_PRE,
  PVPFIGHT_STATE_TO_NEXT,
  PVPFIGHT_STATE_FINISH,
};

// Which army a replay shows.
enum : int {
  PERSONARENA_SHOW_ALL = 1,
  PERSONARENA_SHOW_ATTACK,
  PERSONARENA_SHOW_DEFEND,
};

// What the player asks of a running hero battle.
enum : int {
  RPG_FIGHT_PAUSE = 1,
  RPG_FIGHT_CONTINUE,
  RPG_FIGHT_CANCEL,
  RPG_FIGHT_DETAIL,
  RPG_FIGHT_CLIENT_TIME_OUT,
};

// Why a hero can't release his skill.
enum : int {
  ReleaseSkillResult_InCD = 1,  // it cools down
  ReleaseSkillResult_NoTarget,
};

// How often a dungeon is swept.
enum : int {
  RPG_WIPEOUT_ONCE = 1,
  RPG_WIPEOUT_MAX,
};

// Heroes of the scripted battles.
constexpr int FIRST_GENERAL_BATTLE_MY_ID = 1;
constexpr int FIRST_GENERAL_BATTLE_ENEMY_ID = 1102;
constexpr int SECOND_GENERAL_BATTLE_ENEMY_ID = 1102;
