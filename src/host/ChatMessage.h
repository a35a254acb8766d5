#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "Enum/Chat.h"
#include "Enum/March.h"
#include "Enum/Tile.h"

namespace zgame {

// Who speaks. His ID, name, alliance and server are what the server knows of him; the rest his own client has written.
struct ChatSender {
  int64_t id = 0;                  // 0: the server itself
  std::string name{}, alliance{};  // the alliance's short name
  int server = 0;
  bool isPresident = false;

  std::string account{};  // his identifier on the chat service
  int icon = 0;
  std::string avatar{};
  int allianceID = 0, allianceRank = 0;
  int title = 0, personalTitle = 0, faithTitle = 0;
  int god = 0, vip = 0;
};

// What stands on a shared tile. The fields beside the type are told where it has them.
struct PosShareInfo {
  int tileType = G_SHARE_POS_TYPE_NONE;
  std::string CityOwner = {};     // "(ABC) Kora"
  int Level = 0;                  // of the building, monster or resource
  int EnemyID = 0;                // a map monster's
  int ResType = 0;                // a resource tile's
  std::string MultiTextKey = {};  // a special monster's name
};

// What a message brings beside its text, by its kind.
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
  int level = 0;  // of its target
};
struct Recruitment {
  std::string alliance;  // its full name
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
  // As the chat service carries it
  std::string channel;          // the key
  int64_t id = 0;               // rises in each channel; below 0: only on this device
  int64_t sentAt = 0;           // server time in milliseconds
  std::string content = "TXT";  // or IMAGE, AUDIO
  std::string body;             // JSON, written by the sender's client; QL_Chat_ParseMessage reads what follows from it
  ChatSender sender;

  int localID = 0;
  int kind = 0;
  std::string text;
  ChatSubject subject;

  // What the translator has made of it
  int translationStatus = MSG_NOT_TRANSLATE;
  std::string translation;
  std::string encoded;             // the text as it is sent to him, with marks for the emoji
  std::vector<std::string> emoji;  // that stood there
  int shown = enShowChatText_WithOrgString;

  std::string uid() const { return channel + "#" + std::to_string(id); }  // no other message has it
  // The subject, when it is of that kind; else one without values.
  template <class Kind>
  const Kind& about() const {
    static const Kind none;
    const Kind* kind = std::get_if<Kind>(&subject);
    return kind ? *kind : none;
  }
};

}  // namespace zgame
