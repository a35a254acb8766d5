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

// How a god stands in the choice of gods.
enum : int {
  GOD_STATUS_NORMAL,
  GOD_STATUS_RECOMMEND,
  GOD_STATUS_MAXPOER,  // the most powerful, passed over
  GOD_STATUS_DISABLE,  // the player's own
};
