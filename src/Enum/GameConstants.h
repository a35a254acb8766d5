#pragma once

// Small groups of values for messages of the game server. Values of a single feature are in a header of their own.
enum : int {
  DING_TYPE_NORMAL = 1,
  DING_TYPE_VERIFY_IN_MAN,
};

enum : int {
  FLIP_NORMAL_REWARD = 1,
  FLIP_BIG_REWARD,
};

enum : int {
  CLEAN_USER_ALL,
  CLEAN_USER_ANONYMOUS,
  CLEAN_USER_REGION_FLY,
};

constexpr int POINT_TYPE_DONATE = 1;

enum : int {
  BUFF_SOURCE_MONUMENT = 1,
  BUFF_SOURCE_GOLDEN_AGE,
  BUFF_SOURCE_KVK,
  BUFF_SOURCE_GOD_SKILL,
};

enum : int {
  BUFF_NORMAL,
  BUFF_TEMPLE = 2,
};

enum : int {
  RES_TIME_OUT = 1,
  RES_CLEAN,
  RES_GM,
};

enum : int {
  NOMAL_ONLINE_CHEST = 1,
  SPECIAL_ONLINE_CHEST,
};

constexpr int EVENT_RANK_3 = 3;
constexpr int EVENT_RANK_50 = 50;
constexpr int REINFORCE_EVENT_CLIENT_VERSION = 292;

enum : int {
  SEND_RSS_BUILD = 1,
  SEND_RSS_ALLIANCE,
};

// Rankings of flowers: received, sent and the player's own.
enum : int {
  RECV_RANK = 1,
  SEND_RANK,
  MINE_RANK,
};

enum : int {
  NORMAL_SUPPLY = 1,
  BE_ATK_SUPPLY,
  ATK_SUPPLY,
  TEMPLE_MONUMENT_SUPPLY,
};

enum : int {
  AS_GIFT_GM = 1,
  AS_GIFT_IAP,
  AS_GIFT_REBEL,
};

enum : int {
  IAP_ALLIANCE_GIFT = 1,
  REBEL_ALLIANCE_GIFT,
};

// The knife game: its target, and the reason for a message.
enum : int {
  EVENT_KNIFE_MONSTER = 1,
  EVENT_KNIFE_CHEST_ONE,
  EVENT_KNIFE_CHEST_TEN,
};

enum : int {
  TOTAL_CLIENT_REQ,
  TOTAL_CLIENT_DIAMOND,
  TOTAL_SERVER_REWARD,
  SERVER_PUSH_FREE,
  SERVER_PUSH_MONSTER,
};

// Alliance missions: limits, changes of the level at the end of a season, operations, chests and rankings.
enum : int {
  AM_LIMIT_PERSON = 1,
  AM_LIMIT_ALLIANCE,
};

enum : int {
  PROMOTE_LV = 1,
  DEMOTE_LV,
  KEEP_LV,
  KEEP_LV_CHEST,
  KEEP_LV_NUM,
  KEEP_LV_PROMOTE_NUM_LIMIT,
  KEEP_LV_MOST,
};

enum : int {
  AM_DELETE = 1,
  AM_RECEIVE,
  AM_COMMIT,
  AM_BUY,
  AM_EXPIRE,
};

enum : int {
  AM_CHEST_SAVE = 1,
  AM_CHEST_RECV,
};

enum : int {
  PERSON_RANK = 1,
  ALLIANCE_RANK,
};
