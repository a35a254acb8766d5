#pragma once

// Moves of a city to another server.
enum : int {
  KRELOCATE_TYPE_WAR_LICENSE = 1,
  KRELOCATE_TYPE_ZVZ_REVENGE,
  KRELOCATE_TYPE_TOP_BATTLE,
  KRELOCATE_TYPE_DRAGON,
  KRELOCATE_TYPE_SEA_PVP,
};

// Why a relocation was asked for.
enum : int {
  RELOCATE_REASON_NONE,
  RELOCATE_REASON_LOVETELEPORT,
};

// Where the city goes to.
enum : int {
  TELEPORT_TYPE_EMPTY,
  TELEPORT_TYPE_LAND,  // the alliance's own land
};

// What a chosen tile ends in.
enum : int {
  TELEPORT_MODE_TELEPORT,
  TELEPORT_MODE_IMMIGRATE,
};

// The items that move a city.
enum : int {
  TELEPORT_ITEM_RANDOM = 108,
  TELEPORT_ITEM_SENIOR,
  TELEPORT_ITEM_NEW = 219,   // for beginners
  TELEPORT_ITEM_LAND = 347,  // into the alliance's land
  TOP_BATTLE_RELOCATE_COST_ITEM = 348,
  TOP_BATTLE_FINAL_RELOCATE_COST_ITEM,
};

// Whether the players voted their server livable, and what that means for moving there.
enum : int {
  FLAG_LIVABLE = 1,
  FLAG_UNLIVABLE,
};

enum : int {
  RELOCATE_LIVABLE = 1,
  RELOCATE_UNLIVABLE,
  RELOCATE_UN_LIVABLE,
};

// The war of the player's server with another.
constexpr int ZVZ_STATUS_RUNNING = 1;
