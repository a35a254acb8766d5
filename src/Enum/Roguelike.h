#pragma once

// The status of a dungeon run.
enum : int {
  RSTATUE_CHOSE_HEROS = 1,
  RSTATUE_AFTER_BOSS,
};

// The types of rounds in a dungeon run.
enum : int {
  ROUND_TYPE_NORMAL = 1,
  ROUND_TYPE_BOX,
  ROUND_TYPE_BOSS,
};

// What the player can choose in a normal round instead of a battle. EVENT_START_BUFF is only for the page of a god's buff.
enum : int {
  ENTRY_TYPE_STAR = 8,
  ENTRY_TYPE_EVENT,
  EVENT_START_BUFF = 99,
};

enum : int {
  ENTRY_CONFIRMED = 1,
  ENTRY_CANCEL,
};

// The types of rewards in a dungeon run.
enum : int {
  AWARD_TYPE_HERO = 1,
  AWARD_TYPE_ARMY,
  AWARD_TYPE_EQUIP,
  AWARD_TYPE_STAR,
  AWARD_TYPE_TEMP_BUFF,
};

// How many entries the pages of a dungeon run can show.
constexpr int MAX_STARSIGN_NUM = 4;  // the god's buff, and three star signs
constexpr int MAX_START_HERO_NUM = 3;
constexpr int MAX_START_BUFF_NUM = 4;
constexpr int MAX_ROUND_ID_NUM = 3;
constexpr int MAX_ARMY_LEVEL = 5;

constexpr int ROGUELIKE_ITEM_ID = 17657;  // coins that the player wins and spends in dungeon runs
