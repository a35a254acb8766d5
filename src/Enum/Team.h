#pragma once

// Troop types of the teams that stand for a whole army.
enum : int {
  kWoundedTeam = 1000,
  kScoutTeam,
  kResCarTeam = 1005,  // brings resources home
};
