#pragma once

// Marches to temples and into the area of the royal city take this many times as long.
constexpr double RUIN_DELAY_PARAM = 2;

// The longest possible march, in milliseconds.
constexpr double MAX_MARCH_DEST = 24 * 3600 * 1000;

// What a march is for.
enum : int {
  MARCH_OCCUPY = 1,
  MARCH_OCCUPY_BACK,
  MARCH_SCOUT,
  MARCH_SCOUT_BACK,
  MARCH_REINFORCE,
  MARCH_REINFORCE_BACK,
  MARCH_RALLY,
  MARCH_RALLY_REINFORCE,
  MARCH_SEND_RES_BACK,
  MARCH_SEA_PVP_POISON_LINE,  // only a line on the map, without an army
};

// The variants of a march; 0 for a normal march.
enum : int {
  ATK_MARCH_SUBTYPE_STAND = 1,
  ATK_MARCH_SUBTYPE_BACK,
  ATK_MARCH_SUBTYPE_SLAVE,
  ATK_TITAN_MARCH_SUBTYPE,
  OCCUPY_TEMPLE,
  OCCUPY_MONUMENT_MARCH,
  OCCUPY_CHALLENGE_MARCH,
  OCCUPY_SOCCER,
  SEA_PVP_MOVE,
  SEA_PVP_BOX_SEARCH,
};

// Why the pages for sending troops were opened. Requests and responses of marches contain this number plus kSendTypes.
constexpr int kSendTypes = 194250;
enum : int {
  SEND_TYPE_NORMAL_SCOUT = 1,
  SEND_TYPE_OCCUPY,
  SEND_TYPE_FARM,
  SEND_TYPE_REINFORCE,
  SEND_TYPE_REINFORCE_TEMPLE,
  SEND_TYPE_REINFORCE_ROYAL,
  SEND_TYPE_RALLY_ATK,
  SEND_TYPE_JOIN_RALLY,
  SEND_TYPE_RALLY_XERXES,
  SEND_TYPE_JOIN_RALLY_XERXES,
  SEND_TYPE_ATTACK_WILD_MONSTER,
  SEND_TYPE_ATTACK_WILD_MONSTER_STORY,
  SEND_TYPE_ATTACK_DUNGEON_MONSTER,
  SEND_TYPE_ATK_WORLDBOSS,
  SEND_TYPE_ATTACK_FAITHTITLE_PLAYER,
  SEND_TYPE_HIDE_TROOPS,
  SEND_TYPE_AS_ARENA_REPORT,
  SEND_TYPE_PVP_ARENA_REPORT,
  SEND_TYPE_GOTO_SEAPVP,
  SEND_TYPE_SEAPVP_RESPAWN,
  SEND_TYPE_ROUGE_LIKE,
};

// The targets of a rally.
enum : int {
  RALLY_TYPE_NORMAL = 1,
  RALLY_TYPE_CITY,
  RALLY_TYPE_RES,
  RALLY_TYPE_TEMPLE,
  RALLY_TYPE_MONUMENT,
  RALLY_TYPE_REBEL,
  RALLY_TYPE_REBEL_BARBARIAN,
  RALLY_TYPE_REBEL_WORLDBOSS,
  RALLY_TYPE_REBEL_XUEXISI,
};

// A change of the garrison of a temple or the royal city.
enum : int {
  ADD_SIMPLE_MARCH_GROUP = 1,
  DELETE_SIMPLE_MARCH_GROUP,
  UPDATE_SIMPLE_MARCH_GROUP,
};

// The types of march speeds.
enum : int {
  SYNC_MARCH_SPEED = 1,
  SYNC_REBEL_MARCH_SPEED,
};
