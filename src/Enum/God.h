#pragma once

// The gods that players can choose.
enum : int {
  enGodApollo = 1,
  enGodAres,
  enGodAthena,
  enGodCount = 3,
};

enum : int {
  APOLLO_ID = enGodApollo,
  ATHENA_ID = enGodAthena,
};

// The status of a god on the page where the player chooses one.
enum : int {
  GOD_STATUS_NORMAL,
  GOD_STATUS_RECOMMEND,
  GOD_STATUS_MAXPOER,  // the most powerful god, which the buttons for the next and the previous god skip
  GOD_STATUS_DISABLE,  // the player's current god
};
