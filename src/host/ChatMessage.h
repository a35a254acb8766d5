#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "Enum/Chat.h"
#include "Enum/March.h"
#include "Enum/Tile.h"

// A chat message, and everything that it can contain.
namespace zgame {

// The sender of a message. The ID, name, alliance and server ID come from the server. The values from `account` on were
// written by the sender's own game, so they may be false.
struct ChatSender {
  int64_t id = 0;                  // 0: the server itself
  std::string name{}, alliance{};  // the alliance's short name
  int server = 0;
  bool isPresident = false;

  std::string account{};  // the sender's ID on the chat service
  int icon = 0;
  std::string avatar{};
  int allianceID = 0, allianceRank = 0;
  int title = 0, personalTitle = 0, faithTitle = 0;
  int god = 0, vip = 0;
};

// The object on a shared tile. Only the fields that its type has are set.
struct PosShareInfo {
  int tileType = G_SHARE_POS_TYPE_NONE;
  std::string CityOwner = {};     // such as "(ABC) Kora"
  int Level = 0;                  // of the city, monster or resource
  int EnemyID = 0;                // row ID of a normal monster in DataFileTypePVEEnemy
  int ResType = 0;                // only for resource tiles
  std::string MultiTextKey = {};  // text key of a special monster's name
};

// What a message can contain besides its text.
struct SharedPlace {
  int server = 0, x = 0, y = 0;
  PosShareInfo tile = {};
};
struct SharedMail {
  std::string title;
  int64_t replay = 0;
};
struct RallyCall {
  int type = RALLY_TYPE_NORMAL;
  int level = 0;  // of the rally's target
};
struct Recruitment {
  std::string alliance;  // full name
};
struct RedPacketOffer {
  std::string id, picture;
};
struct TeamInvitation {
  int64_t team = 0;
};
struct TitleFight {
  struct Player {
    int64_t id = 0;
    std::string alliance, name;
    int allianceID = 0;
  };
  int what = 0;  // FAITH_TITLE_CHANNLENGE or FAITH_TITLE_CHANGE
  int title = 0, god = 0;
  Player holder, challenger;
  SharedPlace place;
};
struct SkillRelease {
  int skill = 0;
};
struct FlowerGift {
  int item = 0, count = 0;
  std::string receiver;
};
struct FlowerRank {
  int type = 0;
  std::string player;
};
struct InvaderMove {
  int64_t delay = 0;
};
using ChatSubject = std::variant<std::monostate, SharedPlace, SharedMail, RallyCall, Recruitment, RedPacketOffer,
                                 TeamInvitation, TitleFight, SkillRelease, FlowerGift, FlowerRank, InvaderMove>;

struct ChatMessage {
  // Received from the chat service
  std::string channel;          // channel key
  int64_t id = 0;               // increases within a channel; below 0: exists only on this device
  int64_t sentAt = 0;           // server time in milliseconds
  std::string content = "TXT";  // or "IMAGE", "AUDIO"
  std::string body;             // JSON, written by the sender's game or the server; QL_Chat_ParseMessage reads it
  ChatSender sender;

  int localID = 0;
  int kind = 0;
  std::string text;
  ChatSubject subject;

  // Translation
  int translationStatus = MSG_NOT_TRANSLATE;
  std::string translation;
  std::string encoded;             // the text for the translator, with placeholders for emoji
  std::vector<std::string> emoji;  // the emoji that were replaced
  int shown = enShowChatText_WithOrgString;

  std::string uid() const { return channel + "#" + std::to_string(id); }  // unique among all messages
  // Returns the subject if it is of this kind, or else one with default values.
  template <class Kind>
  const Kind& about() const {
    static const Kind none;
    const Kind* kind = std::get_if<Kind>(&subject);
    return kind ? *kind : none;
  }
};

}  // namespace zgame
