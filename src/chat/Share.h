#pragma once
#include <string>

#include "Enum/Chat.h"
#include "Enum/Tile.h"

// What stands on a shared tile. The fields beside the type are told where it has them.
struct PosShareInfo {
  int tileType = G_SHARE_POS_TYPE_NONE;
  std::string CityOwner;     // "(ABC) Kora"
  int Level = 0;             // of the building, monster or resource
  int EnemyID = 0;           // a map monster's
  int ResType = 0;           // a resource tile's
  std::string MultiTextKey;  // a special monster's name
};
inline PosShareInfo CreatePosShareInfo() { return {}; }

// What goes into a chat beside the player's own words: nothing, or one thing of the game.
struct Share {
  int kind = NORMAL_MESSAGE;  // SHARE_POS_MESSAGE, SHARE_MAIL_MESSAGE ...
  std::string subject;        // a tile: "server#x#y"; a mail: "title#fight replay"; an invitation: the team's ID
  PosShareInfo place = {};    // of a tile
};
