#pragma once

// The gods of the temples.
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

// The status of a god while the player chooses one.
enum : int {
  GOD_STATUS_NORMAL,
  GOD_STATUS_RECOMMEND,
  GOD_STATUS_MAXPOER,  // the god with the most power, which is skipped when the player turns to the next one
  GOD_STATUS_DISABLE,  // the player's current god
};
