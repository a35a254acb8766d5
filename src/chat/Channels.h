#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "Enum/Chat.h"
#include "chat/Windows.h"
#include "host/Chat.h"

// The channels of the chat, which the host keeps by their keys, and what is unread in them. A key is the room's identifier
// on the chat service, or in a conversation that of the other player.

std::shared_ptr<zgame::CChatChannel> Chat_Helper_GetChatChannel(const std::string& key);  // null when there is none
std::shared_ptr<zgame::CChatChannel> Chat_Helper_AllocChatChannel(const std::string& key, int channelType,
                                                                  size_t mostMessages);
void Chat_Helper_BindPublicChatChannelObj(const std::string& key, int channelType, size_t mostMessages,
                                          const zgame::ChannelCalls& calls);
void Chat_Helper_UnbindChatChannelObj(const std::string& key);
void Chat_Helper_DestroyPublicChannel(int channelType);
void Chat_Helper_SetChatChannelNewMessageCallback(const std::string& key, zgame::CChatChannel::NewMessage call);
void Chat_Helper_RemoveChatChannelNewMessageCallback(const std::string& key, std::string_view name);
std::vector<zgame::ChatMessage*> Chat_Helper_GetLastChatMessage(const std::string& key, size_t count);  // the oldest first

constexpr bool Chat_Helper_IsPublicChannel(int channelType) {  // it has a window of its own
  return (channelType >= CHAT_CHANNEL_TYPE_WORLD && channelType <= CHAT_CHANNEL_TYPE_PARLIAMENT) ||
         channelType == CHAT_CHANNEL_TYPE_NEWS;
}
constexpr bool Chat_Helper_IsRedBagChannel(int channelType) {  // red packets are handed out there
  return channelType >= CHAT_CHANNEL_TYPE_WORLD && channelType <= CHAT_CHANNEL_TYPE_PARLIAMENT;
}
constexpr bool Chat_Helper_IsXMPPChannel(int channelType) {  // the chat service carries it, not the game server
  return channelType != CHAT_CHANNEL_TYPE_PRIVATE;
}
bool Chat_Helper_IsValidChatWindowHandler(const ChatWindowHandler& handler);

// The conversation that the custom window shows
std::shared_ptr<zgame::CChatChannel> Chat_Helper_InitPrivateChatInfo(const std::string& key, const std::string& name,
                                                                     int icon);
void Chat_Helper_CleanPrivateChatBindingInfo(int channelType);

// Unread messages. Public channels count in their windows, conversations in themselves; groups and rooms have a mark.
int Chat_Helper_GetChatChannelNewMessageNum(int channelType);  // all conversations, groups and rooms together
void Chat_Helper_IncPublicChannelNewMessageNum(int channelType, int count);
void Chat_Helper_ResetPublicChannelNewMessageNum(int channelType);
void Chat_Helper_IncreatePrivateChannelNewMessageNum(zgame::CChatChannel& channel, const zgame::ChatMessage& message);
void Chat_Helper_DecreasePrivateChannelNewMessageNum(zgame::CChatChannel& channel);  // it has been read
void Chat_Helper_ResetTabNewMessage(int tab);

// Players
bool Chat_Helper_IsBlockUid(int64_t player);
std::string Chat_Helper_CreateXMPPJidFromUid(int64_t player);  // "gateway|vrh|1001@chat.example"; "" for none
// Until when the player may not speak, or is heard by nobody but himself: server time, 0 when he may.
int64_t Chat_Helper_GetAccountMuteStatus();
int64_t Chat_Helper_GetAccountSilenceStatus();
