#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "protobuf/chatservice.pb.h"

// The chat of the players: its rooms and their messages.
namespace practice {

class Session;
struct World;

// A channel, group or private conversation with its messages, the newest last.
struct Room {
  int type = 0;  // one of CHAT_CHANNEL_TYPE_...
  std::string title;
  std::vector<protocol::ChatPost> posts;
  int64_t lastID = 0;
  std::map<int64_t, int64_t> heard;  // ID of the last message that each player has read
};

// A message that the ally will send soon.
struct Reply {
  int64_t time = 0;
  std::string room;
  int64_t to = 0;  // the player whom it answers
  std::string words;
};

struct Rooms {
  std::map<std::string, Room> byKey;  // the key of a private conversation is made of both user IDs: "900|1001"
  std::vector<Reply> replies;
  std::map<int64_t, std::set<int64_t>> blocked;          // by player: the users whose messages are hidden
  std::map<int64_t, std::vector<int64_t>> lastMessages;  // by player: the times in ms
  std::map<int64_t, int64_t> mutedUntil;
};

Rooms& RoomsOf(World& world);

void SendChatToken(Session& session);  // makes the game log in to the chat, with the player's current channels

}  // namespace practice
