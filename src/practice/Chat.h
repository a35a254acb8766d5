#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "protobuf/chatservice.pb.h"

namespace practice {

class Session;
struct World;

// A chat and what was said there, the newest last.
struct Room {
  int type = 0;  // a CHAT_CHANNEL_TYPE_
  std::string title;
  std::vector<protocol::ChatPost> posts;
  int64_t lastID = 0;
  std::map<int64_t, int64_t> heard;  // the last post that each player has read
};

// What the ally is about to say.
struct Reply {
  int64_t time = 0;
  std::string room;
  int64_t to = 0;  // who has spoken
  std::string words;
};

struct Rooms {
  std::map<std::string, Room> byKey;  // a conversation's has both IDs: "900|1001"
  std::vector<Reply> replies;
  std::map<int64_t, std::set<int64_t>> blocked;          // by player, whom he doesn't want to hear
  std::map<int64_t, std::vector<int64_t>> lastMessages;  // by player, when he spoke
  std::map<int64_t, int64_t> mutedUntil;
};

Rooms& RoomsOf(World& world);

void SendChatToken(Session& session);  // with it the player enters the chat of the kingdom where his city stands

}  // namespace practice
