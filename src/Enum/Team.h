#pragma once

// The types of teams that represent a whole army on its march.
enum : int {
  kWoundedTeam = 1000,
  kScoutTeam,
  kResCarTeam = 1005,  // carries resources to the city
};
