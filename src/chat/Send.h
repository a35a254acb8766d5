#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "chat/Share.h"

// Where words go: to one player, or into a channel by its key.
struct ChatTarget {
  int64_t player = 0;
  std::string channel = {};
};

// Chat_Send({.player = 1001}, "Hello"). False when nobody hears it: a muted player is told until when.
bool Chat_Send(const ChatTarget& to, const std::string& words, const Share& what = {});

// What the player has typed into a chat window. False, and he is told why, when it is empty or too long.
struct ChatWindowInfo;
bool Chat_Helper_SendTextMessage(const ChatWindowInfo& window, const std::string& words);
void Chat_Helper_CreateMineCityReq();

void QL_Chat_DoSendP2PTextMessage(int64_t player, const std::string& words, const std::string& subject, int kind,
                                  const PosShareInfo& place = {});
void QL_Chat_DoSendP2GTextMessage(const std::string& channel, const std::string& words, const std::string& subject, int kind,
                                  const PosShareInfo& place = {});
bool Chat_PrivateRecruitMsg(int64_t player);  // the card of the player's alliance; false for a blocked player

// A message of the player, ready for the chat service: TXT, an IMAGE's file or an AUDIO clip's key.
zgame::ChatMessage QL_Chat_DoCreateMessage(const std::string& channel, const std::string& content, const std::string& words,
                                           const Share& what = {});
bool QL_Chat_DoSendMessage(const std::string& channel, const std::string& content, const std::string& words,
                           const Share& what = {});
void QL_Chat_SendFakeMessage(zgame::ChatMessage message, const std::string& channel);  // only the player himself sees it

// What the phones of players who are away show of a message: a text of the game by its kind, and what fills its places.
struct ChatPushText {
  int kind = NORMAL_MESSAGE;
  std::vector<std::string> texts;
};
ChatPushText CreatePushTextMessage(int kind, const std::string& sender, const std::string& alliance,
                                   const std::string& subject, const std::string& words);
