#pragma once

// Resources.
enum : int {
  RES_FOOD = 1,
  RES_WOOD,
  RES_STONE,
  RES_IRON,
  RES_COIN,
  RES_DIAMOND,
  RES_DOMINO,  // honour coins
  RES_ITEM,
  RES_CREDIT,
  RES_EXP,
  RES_POWER,
  RES_ACTION,       // for the campaign
  RES_REBEL_POINT,  // for attacks on monsters
  RES_HERO_SKILL_POINT,
  RES_GOD_BLOOD,
};
static_assert(RES_IRON == 4 && RES_EXP == 10);

// What an item is for: its INT_OpType. One that holds a resource has that resource's number.
constexpr int ResourceOfItem(int operation) {  // 0 for others
  const bool holds = operation == RES_FOOD || operation == RES_WOOD || operation == RES_IRON || operation == RES_COIN;
  return holds ? operation : 0;
}
enum : int {
  ITEM_OP_HOURGLASS = 3,  // takes time off
  ITEM_OP_GOD_EXPERIENCE = 8,
  ITEM_OP_SHIELD = 12,
  ITEM_OP_VEIL,     // nobody can scout the city
  ITEM_OP_BUILDER,  // for some time two buildings grow at once
  ITEM_OP_MOVE_ANYWHERE = 17,
  ITEM_OP_ACTION_POINTS = 20,
  ITEM_OP_REBEL_POINTS = 21,
  ITEM_OP_SEVEN_DAY_BOX = 77,
  ITEM_OP_UNIVERSAL = 91,  // becomes any of several things
  ITEM_OP_CHOICE_BOX = 92,
  ITEM_OP_CHEST = 114,
  ITEM_OP_GEAR = 121,
  ITEM_OP_CONSTELLATION = 129,
  ITEM_OP_LARGE_CHEST = 132,
  ITEM_OP_ICON_FRAME = 135,
  ITEM_OP_BUBBLE_FRAME = 136,
  ITEM_OP_WITH_VALUE = 138,  // its name and description hold INT_OpValue
  ITEM_OP_TITAN = 140,
  ITEM_OP_DIVINITY_POINTS = 147,  // for the super hospital
  ITEM_OP_SIGNIN_BOX = 153,
  ITEM_OP_TREASURE = 158,
  ITEM_OP_TITAN_DRAWING = 160,
  ITEM_OP_TREASURE_PIECE = 161,
};

// What a reward is.
enum : int {
  REWARD_RES = 1,
  REWARD_ITM,
};

// What a cost is paid with.
enum : int {
  USE_RES = 1,
  USE_ITEM,
};

// Why the server gave items.
enum : int {
  REASON_BUY_VIP_BAG = 1,
  REASON_OPEN_BOX,
  REASON_OPEN_BOX_SPECIAL,
  REASON_MONUMENT_DONATE,
  REASON_CHAPTER_AWARD,
  REASON_COMMON_ITEM,
  REASON_HISTORY_QUEST,
};

// Items exchanged for a choice: 1 and 2 are those of a universal fragment.
enum : int {
  TYPE_PULL_OPTIONAL = 3,  // asks for the choices of an optional gift
  TYPE_OPTIONAL_ITEM,      // opens it
};

// Where an item that the player lacks can be had. The first place is the map for titans, an exchange for treasures.
constexpr int SOURCE_TYPE_WILD = 1;

enum : int {
  SOURCE_TYPE_DAFEULT = 1,
  SOURCE_TYPE_BAG,
  SOURCE_TYPE_PACKAGE,
  SOURCE_TYPE_TITANAWAKEN,
  SOURCE_TYPE_GOLDENAGE,
  SOURCE_TYPE_GOLDENAGE_NEW,
  SOURCE_TYPE_EVENT,
  SOURCE_TYPE_HALIDOMBOX,
  SOURCE_TYPE_RUNEITEM = 999,
};

// How a gift came to its receiver.
enum : int {
  SEND_GIFT_FLAG_BUY = 1,
  SEND_GIFT_FLAG_BAG,
  SEND_GIFT_FLAG_BUFF,
};

// Goods of the dock shop, and its tabs.
enum : int {
  DOCK_NORMAL = 1,
  DOCK_SOLD_OUT,
};

enum : int {
  DOCKSHOP_NORMAL,
  DOCKSHOP_SPECIAL,
};

// How materials are made or taken apart, and the page that asks.
constexpr int MATERIAL_DECOMPOSE = 2;  // 1 makes one

enum : int {
  MATERIAL_COMPOSE_ITEM_COMPOSE = 1,
  MATERIAL_COMPOSE_SKIN_PIECE_DECOMPOSE,
};

// What a skin that the player lacks is got by.
enum : int {
  enumSkinCompose = 1,
  enumSkinBuy,
  enumSkinChest,
};

// Which preview is shown: a portrait's frame or a chat bubble's.
enum : int {
  G_ENUM_ICON_FRAME = 1,
  G_ENUM_BUBBLE_FRAME,
};

// Temporary bonuses.
enum : int {
  BUFF_TYPE_GATHER_NUMBER_INCREASE = 1,
  BUFF_TYPE_RESEARCH,
  BUFF_TYPE_TRAINING_SPEED,
  BUFF_TYPE_GOLDEN_AGE_SHOW,
  BUFF_TYPE_SEA_PVP_EXPAND_VIEW,
  BUFF_TYPE_SEA_PVP_MARCH_CD,
};
