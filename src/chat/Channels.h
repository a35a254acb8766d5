#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "Enum/Chat.h"
#include "chat/Windows.h"
#include "host/Chat.h"

// The channels of the chat, and their unread messages. The host stores the channels by key. The key is the ID of the room on
// the chat service or, in a conversation, the ID of the other player there.

std::shared_ptr<zgame::CChatChannel> Chat_Helper_GetChatChannel(const std::string& key);  // null if there is none
std::shared_ptr<zgame::CChatChannel> Chat_Helper_AllocChatChannel(const std::string& key, int channelType,
                                                                  size_t mostMessages);
void Chat_Helper_BindPublicChatChannelObj(const std::string& key, int channelType, size_t mostMessages,
                                          const zgame::ChannelCalls& calls);
void Chat_Helper_UnbindChatChannelObj(const std::string& key);
void Chat_Helper_DestroyPublicChannel(int channelType);
void Chat_Helper_SetChatChannelNewMessageCallback(const std::string& key, zgame::CChatChannel::NewMessage call);
void Chat_Helper_RemoveChatChannelNewMessageCallback(const std::string& key, std::string_view name);
std::vector<zgame::ChatMessage*> Chat_Helper_GetLastChatMessage(const std::string& key, size_t count);  // the oldest first

constexpr bool Chat_Helper_IsPublicChannel(int channelType) {  // true: the channel has its own window
  return (channelType >= CHAT_CHANNEL_TYPE_WORLD && channelType <= CHAT_CHANNEL_TYPE_PARLIAMENT) ||
         channelType == CHAT_CHANNEL_TYPE_NEWS;
}
constexpr bool Chat_Helper_IsRedBagChannel(int channelType) {  // true: players can hand out red packets there
  return channelType >= CHAT_CHANNEL_TYPE_WORLD && channelType <= CHAT_CHANNEL_TYPE_PARLIAMENT;
}
constexpr bool Chat_Helper_IsXMPPChannel(int channelType) {  // true: uses the chat service, not the game server
  return channelType != CHAT_CHANNEL_TYPE_PRIVATE;
}
bool Chat_Helper_IsValidChatWindowHandler(const ChatWindowHandler& handler);

// Connects a conversation to the custom window (see Windows.h), which shows one channel at a time.
std::shared_ptr<zgame::CChatChannel> Chat_Helper_InitPrivateChatInfo(const std::string& key, const std::string& name,
                                                                     int icon);
// Disconnects the channel that the window shows.
void Chat_Helper_CleanPrivateChatBindingInfo(int channelType);

// Unread messages. Public channels count them in their window, and conversations in the channel. Groups and chat rooms only
// have a flag. For a type that isn't public, the first function returns the total of all channels that aren't public.
int Chat_Helper_GetChatChannelNewMessageNum(int channelType);
void Chat_Helper_IncPublicChannelNewMessageNum(int channelType, int count);
void Chat_Helper_ResetPublicChannelNewMessageNum(int channelType);
void Chat_Helper_IncreatePrivateChannelNewMessageNum(zgame::CChatChannel& channel, const zgame::ChatMessage& message);
// Sets a conversation's number of unread messages to 0.
void Chat_Helper_DecreasePrivateChannelNewMessageNum(zgame::CChatChannel& channel);
void Chat_Helper_ResetTabNewMessage(int tab);

// Players
bool Chat_Helper_IsBlockUid(int64_t player);
std::string Chat_Helper_CreateXMPPJidFromUid(int64_t player);  // "gateway|vrh|1001@chat.example"; "" for player 0
// The server time in ms until which the player is muted (can't send messages) or silenced (nobody else sees them). 0 if not.
int64_t Chat_Helper_GetAccountMuteStatus();
int64_t Chat_Helper_GetAccountSilenceStatus();
