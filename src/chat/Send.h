#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "chat/Share.h"

// The receiver of a message: a player, or a channel by its key.
struct ChatTarget {
  int64_t player = 0;
  std::string channel = {};
};

// Sends a message, such as Chat_Send({.player = 1001}, "Hello"). If the sender is muted, shows until when and returns false.
bool Chat_Send(const ChatTarget& to, const std::string& words, const Share& what = {});

// Sends the text that the player has typed into a chat window. Shows a tip and returns false if it is empty or too long.
struct ChatWindowInfo;
bool Chat_Helper_SendTextMessage(const ChatWindowInfo& window, const std::string& words);
void Chat_Helper_CreateMineCityReq();

void QL_Chat_DoSendP2PTextMessage(int64_t player, const std::string& words, const std::string& subject, int kind,
                                  const PosShareInfo& place = {});
void QL_Chat_DoSendP2GTextMessage(const std::string& channel, const std::string& words, const std::string& subject, int kind,
                                  const PosShareInfo& place = {});
bool Chat_PrivateRecruitMsg(int64_t player);  // invites this player to the sender's alliance; false: the player is blocked

// Creates a message for the chat service. content: TXT; IMAGE if `words` is a file; AUDIO if it is the key of a clip.
zgame::ChatMessage QL_Chat_DoCreateMessage(const std::string& channel, const std::string& content, const std::string& words,
                                           const Share& what = {});
bool QL_Chat_DoSendMessage(const std::string& channel, const std::string& content, const std::string& words,
                           const Share& what = {});
// Adds the message only to the player's own chat.
void QL_Chat_SendFakeMessage(zgame::ChatMessage message, const std::string& channel);

// The push notification of a message for offline players. `kind` selects a text of the game, and `texts` fill its
// placeholders.
struct ChatPushText {
  int kind = NORMAL_MESSAGE;
  std::vector<std::string> texts;
};
ChatPushText CreatePushTextMessage(int kind, const std::string& sender, const std::string& alliance,
                                   const std::string& subject, const std::string& words);
