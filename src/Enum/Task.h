#pragma once

// Quests of an event. Lists are sorted by these.
enum : int {
  QSTATUS_FINISH,  // can be claimed
  QSTATUS_REWARD,  // claimed
  QSTATUS_NORMAL,  // in progress
};
static_assert(QSTATUS_FINISH < QSTATUS_NORMAL);

// Tasks of the newcomer days, the hospital and the first purchase. What can be claimed comes first in every list.
enum : int {
  TASK_STATUS_AVAILABLE = 1,  // can be claimed
  TASK_STATUS_GOTO,           // in progress, with a place to jump to
  TASK_STATUS_RUNNING,
  TASK_STATUS_AWARD,   // claimed
  TASK_STATUS_FINISH,  // closed
};
static_assert(TASK_STATUS_AVAILABLE < TASK_STATUS_GOTO);

// Rewards.
enum : int {
  AWARD_UNRECEIVE,
  AWARD_RECEIVED,
};

// Milestones of a server, and the player's tasks in them.
enum : int {
  HISTORY_SERVER_TASK_STATUS_WAITE,
  HISTORY_SERVER_TASK_STATUS_RUNNING,
  HISTORY_SERVER_TASK_STATUS_FINISH,
  HISTORY_SERVER_TASK_STATUS_EXPIRE,
};

enum : int {
  HISTORY_USER_TASK_STATUS_WAITE,
  HISTORY_USER_TASK_STATUS_RUNNING,
  HISTORY_USER_TASK_STATUS_FINISH,  // can be claimed
  HISTORY_USER_TASK_STATUS_AWARD,   // claimed
  HISTORY_USER_TASK_STATUS_EXPIRE,
};

// The rankings that a milestone shows.
enum : int {
  ENUM_RANKING_TYPE_POWER = 1,
  ENUM_RANKING_TYPE_TEMPLE,
};

// The newcomer days.
enum : int {
  NEWBIE_DAILY_TASK_FLAG_CLOSE,
  NEWBIE_DAILY_TASK_FLAG_OPEN,
};

// The key of the award for all seven days, beside those of the days 1 to 7.
constexpr int NEWBIE_TASK_TOTAL_AWARD_CONF_ID = 8;

// A newcomer task that asks to buy an item.
constexpr int NEWBIE_TASK_TYPE_BUY_ITEM = 1;

// The first-purchase gift, and its packs.
enum : int {
  FIRST_PAY_BOUNS_HIDE,
  FIRST_PAY_BOUNS_SHOW_AND_JUMP = 2,
};

enum : int {
  FIRST_PAY_NORMAL,
  FIRST_PAY_SPECIAL,
};
