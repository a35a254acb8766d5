#pragma once

// The result of a battle.
enum : int {
  ATK_WIN = 1,
  DEF_WIN,
  RPG_FIGHT_TIMEOUT,
};

// The result of a battle, as stored for an army. Numbers above enFightResult_March_SpecialBegin are for the "MarchFlag" of a
// return march.
enum : int {
  enFightResult_NULL,
  enFightResult_ATK_WIN = ATK_WIN,
  enFightResult_DEF_WIN = DEF_WIN,
  enFightResult_March_SpecialBegin = 100,
};

// How an army returns to the city. The record of the return march adds enFightResult_March_SpecialBegin.
enum : int {
  MARCH_FLAG_DEFEAT = 1,  // defeated, shown as a team of wounded soldiers
  MARCH_FLAG_RES,         // with resources, shown as a cart
};

// The side of the player who has shared a battle report.
enum : int {
  REPORT_SHARE_SIDE_ATTACK = 1,
  REPORT_SHARE_SIDE_DEFENDER,
};

// The sides of a battle report, for wildPVPFight_GetTroopNum.
enum : int {
  G_ATTACK_SIDE = 1,
  G_DEFEND_SIDE,
};

// The types of replays.
enum : int {
  WILD_PVP_FIGHT_TYPE_SINGLE_BATTLE,
  WILD_PVP_FIGHT_TYPE_SERIES_BATTLE,
  WILD_PVP_FIGHT_TYPE_CHAPTER_SLG_BATTLE,
  WILD_PVP_FIGHT_TYPE_ROGUELIKE_BATTLE,
  WILD_PVP_FIGHT_TYPE_TOWER_BATTLE,
  WILD_PVP_FIGHT_TYPE_ARENA_BATTLE,
};

// The steps of a replay.
enum : int {
  PVPFIGHT_STATE_NONE = -1,
  PVPFIGHT_STATE_START,
  PVPFIGHT_STATE_IN_FIGHT,
  PVPFIGHT_STATE_END_PRE,
  PVPFIGHT_STATE_TO_NEXT,
  PVPFIGHT_STATE_FINISH,
};

// The armies that a replay shows.
enum : int {
  PERSONARENA_SHOW_ALL = 1,
  PERSONARENA_SHOW_ATTACK,
  PERSONARENA_SHOW_DEFEND,
};

// Requests during a hero battle.
enum : int {
  RPG_FIGHT_PAUSE = 1,
  RPG_FIGHT_CONTINUE,
  RPG_FIGHT_CANCEL,
  RPG_FIGHT_DETAIL,
  RPG_FIGHT_CLIENT_TIME_OUT,
};

// Why a hero can't use a skill.
enum : int {
  ReleaseSkillResult_InCD = 1,  // the skill's cooldown isn't over
  ReleaseSkillResult_NoTarget,
};

// How often to win a stage of the campaign again without a battle: once, or as often as possible. Larger numbers mean that
// many times.
enum : int {
  RPG_WIPEOUT_ONCE = 1,
  RPG_WIPEOUT_MAX,
};

// The heroes of the lessons in the first two hero battles.
constexpr int FIRST_GENERAL_BATTLE_MY_ID = 1;
constexpr int FIRST_GENERAL_BATTLE_ENEMY_ID = 1102;
constexpr int SECOND_GENERAL_BATTLE_ENEMY_ID = 1102;
