#pragma once

// The status of an event quest. Lists show quests to claim first, then those in progress, and claimed ones last.
enum : int {
  QSTATUS_FINISH,  // can be claimed
  QSTATUS_REWARD,  // claimed
  QSTATUS_NORMAL,  // in progress
};
static_assert(QSTATUS_FINISH < QSTATUS_NORMAL);

// The status of a task, such as those of the first seven days, the first purchase and the sanctuary. The list for the first
// seven days is sorted by these numbers.
enum : int {
  TASK_STATUS_AVAILABLE = 1,  // can be claimed
  TASK_STATUS_GOTO,           // in progress, with a place to jump to
  TASK_STATUS_RUNNING,
  TASK_STATUS_AWARD,   // claimed
  TASK_STATUS_FINISH,  // done; for tasks of the first seven days: too late
};
static_assert(TASK_STATUS_AVAILABLE < TASK_STATUS_GOTO);

// The status of a reward.
enum : int {
  AWARD_UNRECEIVE,
  AWARD_RECEIVED,
};

// The status of a kingdom's milestone, and of the player's task for it.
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

// Whether the tasks of a day are open to a new player.
enum : int {
  NEWBIE_DAILY_TASK_FLAG_CLOSE,
  NEWBIE_DAILY_TASK_FLAG_OPEN,
};

// The page for the first seven days shows a donation as day 8.
constexpr int NEWBIE_TASK_TOTAL_AWARD_CONF_ID = 8;

// The type of a task for new players that offers an item for sale.
constexpr int NEWBIE_TASK_TYPE_BUY_ITEM = 1;

// Whether the packs for the first purchase are offered, and which of the two the page shows.
enum : int {
  FIRST_PAY_BOUNS_HIDE,
  FIRST_PAY_BOUNS_SHOW_AND_JUMP = 2,
};

enum : int {
  FIRST_PAY_NORMAL,
  FIRST_PAY_SPECIAL,
};
