/*
 * Turns the events of chat channels into changes of the chat window, its tabs and the main menu
 * bar. Chat_CallsOf picks the callbacks for a channel type, and callbacks that behave alike pass
 * their event to one shared helper. The refresh callbacks keep the unread counts, flags and tips,
 * while the callbacks for new messages add bubbles to a window. Channels that aren't public take
 * turns in one window, so their helpers first check that it shows this very channel.
 */
#include "chat/Callbacks.h"

#include "SeaPVP/Mainmenubar.h"
#include "chat/Channels.h"
#include "chat/Text.h"
#include "core/Host.h"
#include "core/Time.h"
#include "host/ChatService.h"
#include "outside/Arena.h"
#include "outside/Chat.h"
#include "outside/ChatBar.h"
#include "outside/ChatWindow.h"

using zgame::CChatChannel;
using zgame::ChatMessage;

namespace {
constexpr int64_t kTipTime = 30000;  // milliseconds

// The key is compared as well as the type, because two conversations have the same type.
bool IsOnScreen(const CChatChannel& channel) {
  return Chat_Window_Helper_IsCurrentBindCustomChannel(channel.GetChannelKey(), channel.GetType());
}
// Gives an empty node for a channel that isn't public and isn't on the screen. Callers must test
// the result, or the message would land in the conversation that the window shows instead.
zgame::Node WindowOf(const CChatChannel& channel) {
  if (!Chat_Helper_IsPublicChannel(channel.GetType()) && !IsOnScreen(channel)) return {};
  return ChatWindowManager_GetChatWindowHandler(channel.GetType()).ptrUINode;
}

// ---- Unread messages and tips

// Hides expired tips about red packets and rallies in the main menu bar. Runs only when a public channel gets a new message.
void HideExpiredTips() {
  const int64_t now = GetCurrServerTime();
  // An end of 0 means that no tip is pending, so it must not count as expired. Both branches below
  // set the end back to 0, which keeps later calls from hiding the same tip again. An end equal to
  // the current time is already over.
  const auto isOver = [now](int64_t end) { return end != 0 && end <= now; };
  for (int type = CHAT_CHANNEL_TYPE_WORLD; type <= CHAT_CHANNEL_TYPE_PARLIAMENT; ++type) {
    if (!isOver(ChatWidnowManager_GetRedBagExpiredSec(type))) continue;
    ChatWidnowManager_SetRedBagExpiredSec(type, 0);
    MainManue_ShowRedBagChatTips(type, false);
  }
  // Rallies have one end time for all channels, whereas red packets have one for each channel
  // type.
  if (!isOver(ChatWindowManager_GetRallyFlagExpirdSec())) return;
  ChatWindowManager_SetRallyFlagExpirdSec(0);
  MainManue_ShowRallyChatTips(false);
}
void ShowTip(int channelType, const ChatMessage& message) {
  // At server time 1000000 the tip ends at 1030000. Another message of the same kind replaces the
  // end, so the 30 seconds start again.
  const int64_t end = GetCurrServerTime() + kTipTime;
  if (message.kind == RALLY_CHAT_NTF) {
    MainManue_ShowRallyChatTips(true);
    ChatWindowManager_SetRallyFlagExpirdSec(end);
  }
  if (message.kind == RED_BAG_CHAT_NTF) {
    MainManue_ShowRedBagChatTips(channelType, true);
    ChatWidnowManager_SetRedBagExpiredSec(channelType, end);
  }
}

// Groups and rooms use this too: the custom list is refreshed only while the private tab is the
// active one.
void RefreshList() {
  if (Chat_Main_GetCurrentActiveChannelType() == CHAT_CHANNEL_TYPE_PRIVATE) Chat_Main_RefreshCustomList();
}

// Marks a group or chat room as unread if it isn't on the screen. In a group, the message must be newer than `lastOpen`: the
// player has already seen older ones.
void MarkRoomUnread(CChatChannel& channel, const ChatMessage& message, int64_t lastOpen) {
  if (Chat_Helper_IsPublicChannel(channel.GetType()) || IsOnScreen(channel)) return;
  // The comparison is strict: with a last opening at 5000, a message sent at 5000 counts as seen
  // and one sent at 5001 as new.
  const bool isNew = lastOpen < message.sentAt;
  if (isNew) {
    SetChatRoomRecvFlag(channel.GetChannelKey(), true);
    channel.lastUnread = message.sentAt;
  }
  Chat_Main_RefreshChannelTabs();
  // A new message that arrives while the chat is closed only switches on the tip in the menu bar.
  // In the other cases the list is refreshed, even for an old message.
  if (isNew && !Chat_Main_IsOpen()) return MainManue_ShowPrivateChatTips(true);
  RefreshList();
}

// ---- New messages in an open window

void ShowInPublic(int channelType, ChatMessage& message) {
  if (!Chat_Main_IsOpen()) return;
  Chat_Window_AddMessage(channelType, message, false);
  // The bubble is added above even if another tab is active, but only then does the message count
  // as unread. While the chat is closed, onChatPublicChannelRefreshCb counts instead, so no
  // message is counted twice.
  if (Chat_Main_GetCurrentActiveChannelType() == channelType) return;
  Chat_Helper_IncPublicChannelNewMessageNum(channelType, 1);
  Chat_Main_RefreshChannelTabs();
}
void ShowInCustom(int channelType, ChatMessage& message) {
  const auto channel = Chat_Helper_GetChatChannel(message.channel);
  // The callback receives only the message, so the channel is looked up by its key. If the window
  // shows another channel, the message also stays unread.
  if (!channel || !WindowOf(*channel)) return;
  Chat_Window_AddMessage(channelType, message, false);
  Chat_MarkRead(*channel);
}

// ---- Responses to requests for messages

void AddReceived(CChatChannel& channel) {
  const zgame::Node window = WindowOf(channel);
  if (!window) return;
  const std::vector<ChatMessage*> messages = channel.GetAskMsgData();
  // Bubbles are added from the last message of the answer to the first. The list view gets its
  // request once, after the loop, and not for each bubble.
  for (auto message = messages.rbegin(); message != messages.rend(); ++message)
    Chat_Window_AddMessage(channel.GetType(), **message, true);
  Chat_Window_ListviewDoRequest(window);
}
void ShowLatest(CChatChannel& channel) {
  AddReceived(channel);
  // A public channel gets its bubbles whether or not it is on the screen, so marking it as read
  // needs a test of its own.
  if (IsOnScreen(channel)) Chat_MarkRead(channel);
}
void ShowOlder(CChatChannel& channel, int status) {
  const zgame::Node window = WindowOf(channel);
  if (!window) return;
  // The loading notice must go first in both cases: after a success nothing else removes it here,
  // and otherwise the same notice comes back with another text and is scheduled to disappear.
  Chat_Window_HideLoadMsg(window);
  if (status == enChatRequestResult_SUCCESS) return AddReceived(channel);
  Chat_Window_ShowLoadMsg(window, GetGameTextChar("LC_CHAT_Nomore_message"));
  Chat_Window_AddHideLoadingSchedual(channel.GetType());
}

// ---- Deleted messages and translations

// Also forgets the message's UID, so that the button "Earlier" can load the message again. Refreshes the tabs and the main
// menu bar, because they may show it.
void RemoveMessage(int channelType, const std::string& uid) {
  ChatWindowManager_DeleteChatMessageUID(channelType, uid);
  // The window may not exist. The UID is forgotten and the tabs and menu bar are refreshed all the
  // same.
  if (const ChatWindowHandler window = ChatWindowManager_GetChatWindowHandler(channelType))
    Chat_Window_RemoveChatBubbleFromListView(ChatWindowManager_GetMessageList(window.ptrUINode), uid);
  Chat_Main_RefreshChannelTabs();
  MainMenuBar_RefreshChat();
}

void ShowTranslation(int status, CChatChannel& channel, ChatMessage& message) {
  const zgame::Node window = WindowOf(channel);
  if (!window) return;
  // A success with an empty translation is treated like a failure, so that the bubble doesn't
  // switch to a blank text.
  const bool success = status == enTranslateResult_Success && !message.translation.empty();
  const bool isPublic = Chat_Helper_IsPublicChannel(channel.GetType());
  // If a second request fails, groups, rooms and private chats keep showing the first translation.
  if (success) message.shown = enShowChatText_WithTranslateString;
  else if (isPublic) message.shown = enShowChatText_WithOrgString;
  // This also runs after a failure, since the request is over either way.
  Chat_Window_StopMessageBubbleTranslateAction(window, message);
  // The menu bar changes only if this is the channel's latest message. The addresses are compared,
  // so `message` must be the object that the channel stores; a copy with the same content wouldn't
  // match.
  if (isPublic && channel.GetLatestMessage() == &message)
    MainMenuBar_UpdateChatMenuMessageWithTranslateRes(channel.GetType(), message);
  Chat_Window_RefreshChatTextInfo(
      Chat_Window_GetMessageDataBubbleWidget(ChatWindowManager_GetMessageList(window), message.uid()), message);
}
void ShowRoomTranslation(int status, CChatChannel& channel, ChatMessage& message) {
  // This call comes before the test for a window, so it happens even if the group or room isn't on
  // the screen and ShowTranslation does nothing.
  PersonArena_Hall_BulletTextTest(message);
  ShowTranslation(status, channel, message);
}
}  // namespace

void onChatPublicChannelRefreshCb(CChatChannel& channel, ChatMessage& message) {
  const int type = channel.GetType();
  if (!Chat_Helper_IsPublicChannel(type)) return;
  // These aren't shown in the main menu bar.
  if (message.kind == JOIN_ALLIANCE_CHAT_NTF || message.kind == QUIT_ALLIANCE_CHAT_NTF) return;
  MainMenuBar_ShowChatSimpleInfoPanel(type, message);
  if (!Chat_Main_IsOpen()) Chat_Helper_IncPublicChannelNewMessageNum(type, 1);
  HideExpiredTips();
  ShowTip(type, message);
}
void onChatPrivateChannelRefreshCb(CChatChannel& channel, ChatMessage& message) {
  if (Chat_Helper_IsPublicChannel(channel.GetType()) || IsOnScreen(channel)) return;
  // A message is new only if another player sent it and its ID is above the last one read: after
  // 40, message 40 is old and 41 is new.
  const bool isNew =
      Chat_PrivateGetReadedMsgID(channel.info.player) < message.id && !Chat_Helper_IsChatMessageSender(message);
  // The count rises before the refreshes below, so that whatever they read is up to date.
  if (isNew) Chat_Helper_IncreatePrivateChannelNewMessageNum(channel, message);
  Event_SeaPVP_Mainmenubar_RefreshBottom();  // the menu bar of the sea battle has its own red dot
  if (isNew && !Chat_Main_IsOpen()) return MainManue_ShowPrivateChatTips(true);
  Chat_Main_RefreshChannelTabs();
  RefreshList();
}
void onChatGroupChannelRefreshCb(CChatChannel& channel, ChatMessage& message) {
  MarkRoomUnread(channel, message, Chat_Main_GetGroupLastOpenTimeByChannelKey(channel.GetChannelKey()));
}
// Rooms pass no time of the last opening. Every valid time is above -1, so each message that
// arrives off the screen counts as new.
void onChatRoomChannelRefreshCb(CChatChannel& channel, ChatMessage& message) { MarkRoomUnread(channel, message, -1); }

// Callbacks for new messages receive no channel, so each type needs a function of its own that
// supplies the type.
void onChatWorldChannelReceiveNewMessageCb(ChatMessage& message) { ShowInPublic(CHAT_CHANNEL_TYPE_WORLD, message); }
void onChatClubChannelReceiveNewMessageCb(ChatMessage& message) { ShowInPublic(CHAT_CHANNEL_TYPE_CLUB, message); }
void onChatParliamentChannelReceiveNewMessageCb(ChatMessage& message) {
  ShowInPublic(CHAT_CHANNEL_TYPE_PARLIAMENT, message);
}
void onChatNewsChannelReceiveNewMessageCb(ChatMessage& message) { ShowInPublic(CHAT_CHANNEL_TYPE_NEWS, message); }
void onChatPrivateChannelReceiveNewMessageCb(ChatMessage& message) { ShowInCustom(CHAT_CHANNEL_TYPE_PRIVATE, message); }
void onChatGroupChannelReceiveNewMessageCb(ChatMessage& message) { ShowInCustom(CHAT_CHANNEL_TYPE_GROUP, message); }
void onChatRoomChannelReceiveNewMessageCb(ChatMessage& message) { ShowInCustom(CHAT_CHANNEL_TYPE_CHAT_ROOM, message); }

// The status is ignored here: whatever messages the channel holds as the answer are added. Only
// requests for older messages tell the player that there are no more.
void onChatPublicChannelAskMessageCb(CChatChannel& channel, int) { ShowLatest(channel); }
void onChatPrivateChannelAskMessageCb(CChatChannel& channel, int) { ShowLatest(channel); }
void onChatGroupChannelAskMessageCb(CChatChannel& channel, int) { ShowLatest(channel); }
void onChatRoomChannelAskMessageCb(CChatChannel& channel, int) { ShowLatest(channel); }

// These functions do the same but stay separate, because Chat_CallsOf puts their names together
// from the kind of channel.
void onChatPublicChannelAskHistoryMessageCb(CChatChannel& channel, int status) { ShowOlder(channel, status); }
void onChatPrivateChannelAskHistoryMessageCb(CChatChannel& channel, int status) { ShowOlder(channel, status); }
void onChatGroupChannelAskHistoryMessageCb(CChatChannel& channel, int status) { ShowOlder(channel, status); }
void onChatRoomChannelAskHistoryMessageCb(CChatChannel& channel, int status) { ShowOlder(channel, status); }

// The spelling "Channelt" is part of the names that the macro in Chat_CallsOf builds, so the
// functions and the macro can only be renamed together. As with new messages, no channel is
// passed, and each function fixes the type.
void onChatWorldChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_WORLD, uid);
}
void onChatClubChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_CLUB, uid);
}
void onChatParliamentChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_PARLIAMENT, uid);
}
void onChatNewsChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_NEWS, uid);
}
void onChatPrivateChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_PRIVATE, uid);
}
void onChatGroupChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_GROUP, uid);
}
void onChatRoomChanneltDelMessageCb(const std::string& uid, const std::string&) {
  RemoveMessage(CHAT_CHANNEL_TYPE_CHAT_ROOM, uid);
}

void onChatPublicChannelTranslateCb(int status, CChatChannel& channel, ChatMessage& message) {
  ShowTranslation(status, channel, message);
}
void onChatPrivateChannelTranslateCb(int status, CChatChannel& channel, ChatMessage& message) {
  ShowTranslation(status, channel, message);
}
void onChatGroupChannelTranslateCb(int status, CChatChannel& channel, ChatMessage& message) {
  ShowRoomTranslation(status, channel, message);
}
void onChatRoomChannelTranslateCb(int status, CChatChannel& channel, ChatMessage& message) {
  ShowRoomTranslation(status, channel, message);
}

// An unknown type gets an empty set of callbacks instead of an error. Both the map and the empty
// set are static, so the returned reference stays valid after the call.
const ChatCalls& Chat_CallsOf(int channelType) {
// `shared` names the callbacks that receive the channel and can serve several types; `own` names
// those that don't. CALLS(Public, Club) thus takes onChatPublicChannelRefreshCb but
// onChatClubChannelReceiveNewMessageCb. The values are assigned by position, so their order must
// follow the fields of zgame::ChannelCalls. A search for a callback's full name doesn't find its
// use here.
#define CALLS(shared, own)                                                                      \
  {                                                                                             \
    {NAME(onChat##shared##ChannelRefreshCb), NAME(onChat##shared##ChannelAskMessageCb),         \
     NAME(onChat##shared##ChannelAskHistoryMessageCb), NAME(onChat##own##ChanneltDelMessageCb), \
     NAME(onChat##shared##ChannelTranslateCb)},                                                 \
        NAME(onChat##own##ChannelReceiveNewMessageCb)                                           \
  }
  static const std::map<int, ChatCalls> calls = {
      {CHAT_CHANNEL_TYPE_WORLD, CALLS(Public, World)},           {CHAT_CHANNEL_TYPE_CLUB, CALLS(Public, Club)},
      {CHAT_CHANNEL_TYPE_PARLIAMENT, CALLS(Public, Parliament)}, {CHAT_CHANNEL_TYPE_NEWS, CALLS(Public, News)},
      {CHAT_CHANNEL_TYPE_PRIVATE, CALLS(Private, Private)},      {CHAT_CHANNEL_TYPE_GROUP, CALLS(Group, Group)},
      {CHAT_CHANNEL_TYPE_CHAT_ROOM, CALLS(Room, Room)},
  };
#undef CALLS
  static const ChatCalls none;
  const auto found = calls.find(channelType);
  return found == calls.end() ? none : found->second;
}

// The channel is found through the key that the window holds, so this must run before the window
// loses that key.
void ChatPlublicChannel_Clean(int channelType) {
  Chat_Helper_UnbindChatChannelObj(ChatWindowManager_GetChannelKey(channelType));
}

// The flag is cleared even if the channel is empty; then there is no ID to report. Otherwise the
// latest ID stands for all messages before it.
void Chat_MarkRead(CChatChannel& channel) {
  SetChatRoomRecvFlag(channel.GetChannelKey(), false);
  const ChatMessage* last = channel.GetLatestMessage();
  if (!last) return;
  // Only conversations have a partner in info.player. Groups, rooms and public channels report to
  // the chat service below.
  if (channel.info.player) return Chat_PrivateSyncReadedMsgID(channel.info.player, last->id);
  Util_GetQLChatSDKHandler().TellRead(channel.GetChannelKey(), last->id);
}
