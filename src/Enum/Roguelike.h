#pragma once

// Where a run stands.
enum : int {
  RSTATUE_CHOSE_HEROS = 1,
  RSTATUE_AFTER_BOSS,
};

// Rounds.
enum : int {
  ROUND_TYPE_NORMAL = 1,
  ROUND_TYPE_BOX,
  ROUND_TYPE_BOSS,
};

// Rounds that lead to no fight, numbered among the kinds of round; EVENT_START_BUFF shows a god's buff in their place.
enum : int {
  ENTRY_TYPE_STAR = 8,
  ENTRY_TYPE_EVENT,
  EVENT_START_BUFF = 99,
};

enum : int {
  ENTRY_CONFIRMED = 1,
  ENTRY_CANCEL,
};

// Rewards of a round.
enum : int {
  AWARD_TYPE_HERO = 1,
  AWARD_TYPE_ARMY,
  AWARD_TYPE_EQUIP,
  AWARD_TYPE_STAR,
  AWARD_TYPE_TEMP_BUFF,
};

// What its pages have room for.
constexpr int MAX_STARSIGN_NUM = 4;  // the god's buff, and three star signs
constexpr int MAX_START_HERO_NUM = 3;
constexpr int MAX_START_BUFF_NUM = 4;
constexpr int MAX_ROUND_ID_NUM = 3;
constexpr int MAX_ARMY_LEVEL = 5;

constexpr int ROGUELIKE_ITEM_ID = 17657;  // the coin of a run
