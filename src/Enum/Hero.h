#pragma once

// Where a hero is.
enum : int {
  HERO_IN_CITY = 1,
  HERO_MARCH,
};

// What the server keeps heroes for.
enum : int {
  HERO_SLG_FORMATION = 1,   // the army's formation
  HERO_PVWM_FORMATION,      // against monsters of the map
  HERO_PVE_FORMATION = 16,  // the campaign's
};

// Attributes.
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

// What grows in a hero.
enum : int {
  HERO_ADV_LV = 1,
  HERO_LEVEL,
  HERO_QUALITY,
};

constexpr int HERO_SEX_TYPE_FEMALE = 2;
constexpr int HERO_ID_XUEXISI = 23;

// Orders of the hero lists.
enum : int {
  g_Hero_OrderType_Power = 1,
  g_Hero_OrderType_Infantry,
  g_Hero_OrderType_Cavalry,
  g_Hero_OrderType_Archer,
  g_Hero_OrderType_Catapult,
};

// For whom an army skill works.
enum : int {
  g_Hero_BuffType_SLG = 1,
  g_Hero_BuffType_Garrision,
};

// Army skills, as the skill table numbers them.
enum : int {
  SKILL_TYPE_SLG_ENHANCE = 1,
  SKILL_TYPE_SLG_ACTIVE,
  SKILL_TYPE_STATIONED,
};

// Recruiting.
enum : int {
  ENLIST_TYPE_NORMAL_ONCE = 1,
  ENLIST_TYPE_DIAMOND_ONCE,
  ENLIST_TYPE_RICH_ONCE,
};

// Training.
enum : int {
  NORMAL_HERO_TRAIN_1 = 1,  // with the hero's own item
  NORMAL_HERO_TRAIN_2,      // with the common one
  SPECIAL_HERO_TRAIN_1,     // with the special one
  SPECIAL_HERO_TRAIN_2,     // with diamonds
};
