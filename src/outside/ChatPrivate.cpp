// Shows a private chat, a group or a room, and the page with another player's details.
#include <map>

#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "chat/Callbacks.h"
#include "chat/Channels.h"
#include "chat/Service.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/ChatCalls.h"
#include "host/ChatService.h"
#include "outside/Chat.h"
#include "outside/ChatWindow.h"
#include "shopbag/ShopBag.h"

namespace {
constexpr char kPage[] = "UI/Chat_Private", kPlayerPage[] = "UI/Chat_Misc";
// The key of a private chat is this prefix, the user ID and an "@" with the rest of the address.
constexpr std::string_view kUserKeyPrefix = "gateway|vrh|";

struct State {
  std::map<int64_t, int64_t> m_lastReadMessage;                // ID of the last read message, by the other player's ID
  std::map<std::string, int64_t, std::less<>> m_lastOpenTime;  // server time in ms when a channel was closed, by its key
  std::set<std::string, std::less<>> m_unreadChannels;         // keys of the groups and rooms with unread messages
} state;

// Releases the window from the channel when the page closes, so that another channel can use it.
void LeaveChannel(const std::string& key) {
  const ChatWindowInfo* window = ChatWindowManager_GetChatWindowInfoWithChannelKey(key);
  if (!window) return;
  state.m_lastOpenTime[key] = GetCurrServerTime();
  Chat_Helper_CleanPrivateChatBindingInfo(window->channelType);
  Chat_Main_RefreshChannelTabs();
  Chat_Main_RefreshCustomList();
}

// Adds the name and portrait, if the server has sent them.
zgame::ChatSender WithKnownDetails(zgame::ChatSender player) {
  if (const zgame::CZGBaseData user = GetAccountData().GetSimpleUserInfo(player.id)) {
    player.name = user.GetSubParam().GetString("Name");
    player.icon = user.GetSubParam().GetInt("Icon");
  }
  return player;
}

void SetBlocked(int64_t player, bool blocked) {
  const std::string jid = Chat_Helper_CreateXMPPJidFromUid(player);
  blocked ? QL_Chat_DoBlockUser(jid) : QL_Chat_DoUnblockUser(jid);
  // After unblocking a player, reloads the public channels to show the player's messages again.
  for (const auto& channel : Util_GetChatMananger().GetChannels())
    if (!blocked && Chat_Helper_IsPublicChannel(channel->GetType())) channel->AskMessages();
  Chat_Misc_Close();
}
}  // namespace

// The name of the other player may not be known yet.
void Chat_ShowName(const Text& text, const zgame::CChatChannel& channel) {
  if (channel.info.name.empty() && channel.info.player) return CommUIFunc_SetTextUserInfo(text, channel.info.player, "");
  text.setString(channel.info.name);
}

void Chat_Private_OpenChannel(const std::string& key) {
  const auto channel = Chat_Helper_GetChatChannel(key);
  if (!channel) return;
  UI_ClosePageLayerByName(kPage);
  const Page page = UI_OpenPage(kPage);
  if (!page) return;
  const ChatCalls& calls = Chat_CallsOf(channel->GetType());
  ChatWindowManager_BindChannelWindowInfoWithChannelKey(channel->GetType(), key);
  ChatWindowManager_GetChatWindowInfo(channel->GetType())->RecieverUID = channel->info.player;
  channel->calls = calls.channel;
  channel->SetNewMsgCallback(calls.newMessage);
  UI_SetCloseListener(page, [key] { LeaveChannel(key); });

  Chat_ShowName(UI_GetText(page, "Title"), *channel);
  Say(page, "Player", "LC_COMMON_Ui_More");
  Show(page, "Player", channel->info.player != 0);
  OnTouch(page, "Player",
          [info = channel->info] { Chat_Misc_Open({.id = info.player, .name = info.name, .icon = info.icon}); });

  Chat_Window_Open(channel->GetType());
  Chat_Helper_DecreasePrivateChannelNewMessageNum(*channel);
  Chat_MarkRead(*channel);
  channel->AskMessages();
  Chat_Main_RefreshChannelTabs();
  Chat_Main_RefreshCustomList();
}

void Chat_Private_OpenWindow2(int64_t userID, const std::string& name, int icon) {
  const std::string key = Chat_Helper_CreateXMPPJidFromUid(userID);
  UI_ClosePageLayerByName(kPage);  // close the page while its window is still bound to the old channel
  if (!Chat_Helper_GetChatChannel(key)) Chat_Main_EnterChannel(key, CHAT_CHANNEL_TYPE_PRIVATE, name);
  if (!Chat_Helper_InitPrivateChatInfo(key, name, icon)) return;
  Chat_Private_OpenChannel(key);
}
void Chat_Private_CloseWindow(int) { UI_ClosePageLayerByName(kPage); }
void Chat_Private_CloseBindChannelWindow() { UI_ClosePageLayerByName(kPage); }

int64_t Chat_Private_GetUIDFromPrivateChannelkey(std::string_view key) {
  if (!key.starts_with(kUserKeyPrefix)) return 0;
  key.remove_prefix(kUserKeyPrefix.size());
  return ToInteger(key);
}
bool g_ChatPrivate_Init_flag = false;
int64_t Chat_PrivateGetReadedMsgID(int64_t userID) { return state.m_lastReadMessage[userID]; }
void Chat_PrivateSyncReadedMsgID(int64_t userID, int64_t messageID) {
  int64_t& read = state.m_lastReadMessage[userID];
  if (messageID <= read) return;
  read = messageID;
  Util_GetQLChatSDKHandler().TellRead(Chat_Helper_CreateXMPPJidFromUid(userID), read);
}

void SetChatRoomRecvFlag(const std::string& key, bool received) {
  if (received) state.m_unreadChannels.insert(key);
  else state.m_unreadChannels.erase(key);
}
bool HasChatRoomRecvFlag(const std::string& key) { return state.m_unreadChannels.contains(key); }
int GetAllChatRoomRecvFlag() { return static_cast<int>(state.m_unreadChannels.size()); }
int64_t Chat_Main_GetGroupLastOpenTimeByChannelKey(std::string_view key) {
  const auto found = state.m_lastOpenTime.find(key);
  return found == state.m_lastOpenTime.end() ? 0 : found->second;
}

void Chat_Misc_Open(const zgame::ChatSender& player) {
  const Page page = UI_OpenPage(kPlayerPage);
  const bool blocked = Chat_Helper_IsBlockUid(player.id);
  CommUIFunc_SetTextUserInfo(UI_GetText(page, "Title"), player.id, "", false,
                             {.power = UI_GetTextBMFont(page, "Power"), .portrait = UI_GetImageView(page, "Portrait")});
  Say(page, "PowerTitle", "LC_COMMON_Power");
  Say(page, "Talk", "LC_CHAT_Write");
  OnTouch(page, "Talk", [player] {
    const zgame::ChatSender known = WithKnownDetails(player);
    Chat_Misc_Close();
    Chat_Private_OpenWindow2(known.id, known.name, known.icon);
  });
  Say(page, "Give", "LC_COMMON_sent_gift_button");
  OnTouch(page, "Give", [player] {
    Chat_Misc_Close();
    ShopBag_Open({.userID = player.id, .name = WithKnownDetails(player).name, .home = true}, kBagItems);
  });
  Say(page, "Block", blocked ? "LC_CHAT_Unblock" : "LC_CHAT_Block");
  OnTouch(page, "Block", [id = player.id, blocked] { SetBlocked(id, !blocked); });
}
void Chat_Misc_Close() { UI_ClosePageLayerByName(kPlayerPage); }

MODULE(Pages, ChatPrivate) { state = {}; }
