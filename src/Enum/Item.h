#pragma once

// Resources.
enum : int {
  RES_FOOD = 1,
  RES_WOOD,
  RES_STONE,
  RES_IRON,
  RES_COIN,
  RES_DIAMOND,
  RES_DOMINO,  // honor coins
  RES_ITEM,
  RES_CREDIT,
  RES_EXP,
  RES_POWER,
  RES_ACTION,       // action points, for the campaign
  RES_REBEL_POINT,  // spear points, for attacks on monsters
  RES_HERO_SKILL_POINT,
  RES_GOD_BLOOD,
};
static_assert(RES_IRON == 4 && RES_EXP == 10);

// The purposes of items (INT_OpType). For an item that contains food, wood, iron or coins, it is the number of the resource.
constexpr int ResourceOfItem(int operation) {  // 0 for all other items
  const bool holds = operation == RES_FOOD || operation == RES_WOOD || operation == RES_IRON || operation == RES_COIN;
  return holds ? operation : 0;
}
enum : int {
  ITEM_OP_HOURGLASS = 3,  // shortens a queue
  ITEM_OP_GOD_EXPERIENCE = 8,
  ITEM_OP_SHIELD = 12,
  ITEM_OP_VEIL,     // hides the city from scouts
  ITEM_OP_BUILDER,  // allows a second construction at the same time
  ITEM_OP_MOVE_ANYWHERE = 17,
  ITEM_OP_ACTION_POINTS = 20,
  ITEM_OP_REBEL_POINTS = 21,
  ITEM_OP_SEVEN_DAY_BOX = 77,
  ITEM_OP_UNIVERSAL = 91,  // can be exchanged for one of several items
  ITEM_OP_CHOICE_BOX = 92,
  ITEM_OP_CHEST = 114,
  ITEM_OP_GEAR = 121,
  ITEM_OP_CONSTELLATION = 129,
  ITEM_OP_LARGE_CHEST = 132,
  ITEM_OP_ICON_FRAME = 135,
  ITEM_OP_BUBBLE_FRAME = 136,
  ITEM_OP_WITH_VALUE = 138,  // INT_OpValue is part of its name and description
  ITEM_OP_TITAN = 140,
  ITEM_OP_DIVINITY_POINTS = 147,  // for the sanctuary
  ITEM_OP_SIGNIN_BOX = 153,
  ITEM_OP_TREASURE = 158,
  ITEM_OP_TITAN_DRAWING = 160,
  ITEM_OP_TREASURE_PIECE = 161,
};

// The types of rewards.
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

// What a request to exchange an item asks for. The numbers 1 and 2 are for items of type ITEM_OP_UNIVERSAL.
enum : int {
  TYPE_PULL_OPTIONAL = 3,  // requests the items that the player can choose from
  TYPE_OPTIONAL_ITEM,      // exchanges the item for the chosen one
};

// Where the player can get a missing item. Number 1 means the world map on titan pages, and an exchange on treasure pages.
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

// What a gift for another player is: an item bought for that player, one from the bag, or a blessing.
enum : int {
  SEND_GIFT_FLAG_BUY = 1,
  SEND_GIFT_FLAG_BAG,
  SEND_GIFT_FLAG_BUFF,
};

// The status of goods in the dock shop, and the tabs of the shop.
enum : int {
  DOCK_NORMAL = 1,
  DOCK_SOLD_OUT,
};

enum : int {
  DOCKSHOP_NORMAL,
  DOCKSHOP_SPECIAL,
};

// What a request for materials does, and the feature that sends it.
constexpr int MATERIAL_DECOMPOSE = 2;  // 1 composes materials

enum : int {
  MATERIAL_COMPOSE_ITEM_COMPOSE = 1,
  MATERIAL_COMPOSE_SKIN_PIECE_DECOMPOSE,
};

// How the player can get a skin.
enum : int {
  enumSkinCompose = 1,
  enumSkinBuy,
  enumSkinChest,
};

// The types of frames: for portraits and for chat messages.
enum : int {
  G_ENUM_ICON_FRAME = 1,
  G_ENUM_BUBBLE_FRAME,
};

// The types of bonuses.
enum : int {
  BUFF_TYPE_GATHER_NUMBER_INCREASE = 1,
  BUFF_TYPE_RESEARCH,
  BUFF_TYPE_TRAINING_SPEED,
  BUFF_TYPE_GOLDEN_AGE_SHOW,
  BUFF_TYPE_SEA_PVP_EXPAND_VIEW,
  BUFF_TYPE_SEA_PVP_MARCH_CD,
};
