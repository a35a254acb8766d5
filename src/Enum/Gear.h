#pragma once

// Where a piece is worn.
enum : int {
  EQUIP_TYPE_WEAPON = 1,
  EQUIP_TYPE_ARMOR,
  EQUIP_TYPE_SECOND_WEAPON,
  EQUIP_TYPE_GAITER,
  EQUIP_TYPE_HELMAT,
  EQUIP_TYPE_JEWELRY,
};
static_assert(EQUIP_TYPE_JEWELRY == 6);

// The forge.
enum : int {
  EQUIP_COMPOSE = 1,
  EQUIP_UPGRADE,
};

constexpr int EQUIP_STATUS_FORGE = 1;

// Plans of what to wear.
enum : int {
  UNLOCK_EQUIP_PLAN = 1,
  CHANGE_PLAN_NAME,
  SAVE_EQUIP_PLAN,
  USE_EQUIP_PLAN,
};
