#pragma once

// The types of relocations to another kingdom.
enum : int {
  KRELOCATE_TYPE_WAR_LICENSE = 1,
  KRELOCATE_TYPE_ZVZ_REVENGE,
  KRELOCATE_TYPE_TOP_BATTLE,
  KRELOCATE_TYPE_DRAGON,
  KRELOCATE_TYPE_SEA_PVP,
};

// Why a relocation was requested.
enum : int {
  RELOCATE_REASON_NONE,
  RELOCATE_REASON_LOVETELEPORT,
};

// The target of a relocation.
enum : int {
  TELEPORT_TYPE_EMPTY,
  TELEPORT_TYPE_LAND,  // the alliance's own land
};

// The types of moves to a tile that the player chooses: a relocation, or permanent immigration into another kingdom.
enum : int {
  TELEPORT_MODE_TELEPORT,
  TELEPORT_MODE_IMMIGRATE,
};

// The items for relocations.
enum : int {
  TELEPORT_ITEM_RANDOM = 108,
  TELEPORT_ITEM_SENIOR,
  TELEPORT_ITEM_NEW = 219,   // for beginners
  TELEPORT_ITEM_LAND = 347,  // into the alliance's land
  TOP_BATTLE_RELOCATE_COST_ITEM = 348,
  TOP_BATTLE_FINAL_RELOCATE_COST_ITEM,
};

// The result of the players' vote on whether their kingdom is livable, and whether others can relocate there.
enum : int {
  FLAG_LIVABLE = 1,
  FLAG_UNLIVABLE,
};

enum : int {
  RELOCATE_LIVABLE = 1,
  RELOCATE_UNLIVABLE,
  RELOCATE_UN_LIVABLE,
};

// The home kingdom is in a kingdom war.
constexpr int ZVZ_STATUS_RUNNING = 1;
