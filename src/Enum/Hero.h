#pragma once

// Where a hero is.
enum : int {
  HERO_IN_CITY = 1,
  HERO_MARCH,
};

// The formations that the server stores.
enum : int {
  HERO_SLG_FORMATION = 1,   // for armies
  HERO_PVWM_FORMATION,      // for monsters on the world map
  HERO_PVE_FORMATION = 16,  // for the campaign
};

// The attributes of a hero.
enum : int {
  HERO_LEADERSHIP = 1,
  HERO_SKILL_PROFICIENCY,
  HERO_LUCKY,
  HERO_ATTACK,
  HERO_DEFENCE,
  HERO_HP,
  HERO_SPEED,
  HERO_REPUTATION,
};

// What can be upgraded in a hero.
enum : int {
  HERO_ADV_LV = 1,
  HERO_LEVEL,
  HERO_QUALITY,
};

constexpr int HERO_SEX_TYPE_FEMALE = 2;
constexpr int HERO_ID_XUEXISI = 23;

// How lists of heroes are sorted.
enum : int {
  g_Hero_OrderType_Power = 1,
  g_Hero_OrderType_Infantry,
  g_Hero_OrderType_Cavalry,
  g_Hero_OrderType_Archer,
  g_Hero_OrderType_Catapult,
};

// Whether an army skill works on marches or in a garrison.
enum : int {
  g_Hero_BuffType_SLG = 1,
  g_Hero_BuffType_Garrision,
};

// The types of army skills in the skill table.
enum : int {
  SKILL_TYPE_SLG_ENHANCE = 1,
  SKILL_TYPE_SLG_ACTIVE,
  SKILL_TYPE_STATIONED,
};

// The ways to recruit heroes.
enum : int {
  ENLIST_TYPE_NORMAL_ONCE = 1,
  ENLIST_TYPE_DIAMOND_ONCE,
  ENLIST_TYPE_RICH_ONCE,
};

// The ways to train a hero.
enum : int {
  NORMAL_HERO_TRAIN_1 = 1,  // with the item for this hero
  NORMAL_HERO_TRAIN_2,      // with the item for all heroes
  SPECIAL_HERO_TRAIN_1,     // with the item for special training
  SPECIAL_HERO_TRAIN_2,     // with diamonds
};
