/*
 * Creates, finds and deletes channels in the host's channel manager, connects them to windows and
 * keeps the numbers of unread messages. A lookup by key may find nothing, and the functions here
 * then do nothing or return an empty result, so callers needn't check first. A conversation is
 * connected in two places, the channel's callbacks and the window's key, and disconnecting it must
 * undo both. Questions about the player, such as blocking and muting, are answered at the end.
 */
#include "chat/Channels.h"

#include "Enum/AccountKey.h"
#include "chat/Callbacks.h"
#include "core/Host.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "outside/Chat.h"

using zgame::CChatChannel;

namespace {
constexpr size_t kPrivateMessages = 200;

// At server time 5000, an end of 5001 is returned as it is, while an end of 5000 is over and gives
// 0.
int64_t StillRunning(int64_t end) { return end > GetCurrServerTime() ? end : 0; }
}  // namespace

std::shared_ptr<CChatChannel> Chat_Helper_GetChatChannel(const std::string& key) {
  return Util_GetChatMananger().GetChannelByChannelKey(key);
}
std::shared_ptr<CChatChannel> Chat_Helper_AllocChatChannel(const std::string& key, int channelType, size_t mostMessages) {
  return Util_GetChatMananger().AllocChatChannel(key, channelType, mostMessages);
}
void Chat_Helper_BindPublicChatChannelObj(const std::string& key, int channelType, size_t mostMessages,
                                          const zgame::ChannelCalls& calls) {
  // Without a key no channel is created. The assignment replaces the whole set of callbacks; the
  // one for new messages is separate and has its own setter below.
  if (!key.empty()) Chat_Helper_AllocChatChannel(key, channelType, mostMessages)->calls = calls;
}
void Chat_Helper_UnbindChatChannelObj(const std::string& key) {
  const auto channel = Chat_Helper_GetChatChannel(key);
  if (!channel) return;
  // Other code may still hold a pointer to the channel, which then outlives its removal from the
  // manager. Clearing the callbacks first keeps such a channel from calling into the chat.
  channel->ClearCallBack();
  Util_GetChatMananger().DeleteChannelByChannelKey(key);
}
void Chat_Helper_DestroyPublicChannel(int channelType) {
  // For other types the window's key may belong to a conversation, which must not be deleted here.
  if (Chat_Helper_IsPublicChannel(channelType))
    Util_GetChatMananger().DeleteChannelByChannelKey(ChatWindowManager_GetChannelKey(channelType));
}
void Chat_Helper_SetChatChannelNewMessageCallback(const std::string& key, CChatChannel::NewMessage call) {
  if (const auto channel = Chat_Helper_GetChatChannel(key)) channel->SetNewMsgCallback(call);
}
void Chat_Helper_RemoveChatChannelNewMessageCallback(const std::string& key, std::string_view name) {
  if (const auto channel = Chat_Helper_GetChatChannel(key)) channel->RemoveNewMsgCallback(name);
}
std::vector<zgame::ChatMessage*> Chat_Helper_GetLastChatMessage(const std::string& key, size_t count) {
  const auto channel = Chat_Helper_GetChatChannel(key);
  return channel ? channel->GetLastChatMessage(count) : std::vector<zgame::ChatMessage*>();
}

bool Chat_Helper_IsValidChatWindowHandler(const ChatWindowHandler& handler) { return static_cast<bool>(handler); }

std::shared_ptr<CChatChannel> Chat_Helper_InitPrivateChatInfo(const std::string& key, const std::string& name, int icon) {
  const int64_t partner = Chat_Private_GetUIDFromPrivateChannelkey(key);
  // A key that yields no player ID ends here, before a channel is created or the window is bound.
  if (!partner) return nullptr;
  const auto channel = Chat_Helper_AllocChatChannel(key, CHAT_CHANNEL_TYPE_PRIVATE, kPrivateMessages);
  // An empty name or an icon of 0 keeps the earlier value: if the channel has the name "Fox" and
  // icon 5, a call with "" and 7 leaves "Fox" and sets icon 7.
  channel->info = {partner, name.empty() ? channel->info.name : name, icon ? icon : channel->info.icon};
  ChatWindowManager_BindChannelWindowInfoWithChannelKey(CHAT_CHANNEL_TYPE_PRIVATE, key);
  return channel;
}

// The channel still receives messages, but no longer fills the window.
void Chat_Helper_CleanPrivateChatBindingInfo(int channelType) {
  // The key must be read first, because the last step removes it from the window.
  const std::string key = ChatWindowManager_GetChannelKey(channelType);
  if (key.empty()) return;
  if (const auto channel = Chat_Helper_GetChatChannel(key)) {
    channel->RemoveNewMsgCallback(Chat_CallsOf(channelType).newMessage.text);
    // Fields left out of the braces become empty, so answers to requests and translations no
    // longer reach the chat through this channel.
    channel->calls = {.arrived = channel->calls.arrived, .deleted = channel->calls.deleted};
    channel->unread = 0;
  }
  ChatWindowManager_UnbindChannelWindowInfoWithChannelType(channelType);
}

int Chat_Helper_GetChatChannelNewMessageNum(int channelType) {
  if (Chat_Helper_IsPublicChannel(channelType)) return ChatWindowManager_GetChatWindowInfo(channelType)->iNewMessageNum;
  // The exact type no longer matters from here on. If GetAllChatRoomRecvFlag returns 2 and two
  // conversations have 3 and 4 unread messages, the result is 9.
  int count = GetAllChatRoomRecvFlag();
  for (const auto& channel : Util_GetChatMananger().GetChannels())
    if (channel->GetType() == CHAT_CHANNEL_TYPE_PRIVATE) count += channel->unread;
  return count;
}
void Chat_Helper_IncPublicChannelNewMessageNum(int channelType, int count) {
  if (Chat_Helper_IsPublicChannel(channelType)) ChatWindowManager_GetChatWindowInfo(channelType)->iNewMessageNum += count;
}
void Chat_Helper_ResetPublicChannelNewMessageNum(int channelType) {
  if (Chat_Helper_IsPublicChannel(channelType)) ChatWindowManager_GetChatWindowInfo(channelType)->iNewMessageNum = 0;
}
void Chat_Helper_IncreatePrivateChannelNewMessageNum(CChatChannel& channel, const zgame::ChatMessage& message) {
  if (Chat_Helper_IsPublicChannel(channel.GetType())) return;
  ++channel.unread;
  channel.lastUnread = message.sentAt;
}
void Chat_Helper_DecreasePrivateChannelNewMessageNum(CChatChannel& channel) {
  // Chat_Helper_IsXMPPChannel is false only for conversations, so groups, rooms and public
  // channels are left alone.
  if (!Chat_Helper_IsXMPPChannel(channel.GetType())) channel.unread = 0;
}
void Chat_Helper_ResetTabNewMessage(int tab) {
  // The tab is used as a channel type below, so the numbers of the other tabs must match the
  // channel types.
  if (tab == CHANNEL_TAG_CUSTORM) return;
  if (const auto channel = Chat_Helper_GetChatChannel(ChatWindowManager_GetChannelKey(tab))) channel->unread = 0;
}

// Player 0 counts as not blocked, without a question to the manager.
bool Chat_Helper_IsBlockUid(int64_t player) { return player && Util_GetChatMananger().IsBlockUser(player); }
std::string Chat_Helper_CreateXMPPJidFromUid(int64_t player) {
  return player ? "gateway|vrh|" + std::to_string(player) + "@" + Util_GetChatMananger().GetProperty().Host : "";
}
int64_t Chat_Helper_GetAccountMuteStatus() { return StillRunning(GetAccountData().GetInt64Param(Account::MuteExpiredMs)); }
int64_t Chat_Helper_GetAccountSilenceStatus() {
  return StillRunning(GetAccountData().GetInt64Param(Account::SilenceExpiredMs));
}
