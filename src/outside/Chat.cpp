/*
 * Runs the main chat window and keeps track of the channels that the player enters and leaves.
 * Entering a channel registers its callbacks and, for a public one, binds it to the window of its
 * type; received messages are then passed to the channel with their key. The selected tab is kept
 * in a state that outlives the page, so it can be changed while the page is closed. Changes of the
 * tab or of the channels end in ShowActive or a refresh of the list, which do nothing to a closed
 * page.
 */
#include "outside/Chat.h"

#include "Enum/Page.h"
#include "Olympus/Announcement.h"
#include "UISystem/UI.h"
#include "chat/Callbacks.h"
#include "chat/Channels.h"
#include "chat/Service.h"
#include "chat/Text.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/ChatCalls.h"
#include "host/ChatService.h"
#include "host/Log.h"
#include "outside/ChatBar.h"
#include "outside/ChatWindow.h"

using zgame::Note;

namespace {
constexpr char kPage[] = "UI/Chat_Main";
constexpr size_t kMostMessages = 200;  // kept per channel

// Kept while the page is closed, so the page opens again on the last tab.
struct State {
  int m_channel = CHAT_CHANNEL_TYPE_WORLD;
  bool m_showAnnouncement = false;
} state;

// The last tab lists the private chats, groups and rooms.
struct Tab {
  int channelType;
  const char *button, *title;
};
constexpr Tab kTabs[] = {{CHAT_CHANNEL_TYPE_WORLD, "World", "LC_CHAT_Button_nations"},
                         {CHAT_CHANNEL_TYPE_CLUB, "Alliance", "LC_CHAT_Button_alliance"},
                         {CHAT_CHANNEL_TYPE_PARLIAMENT, "Parliament", "LC_CHAT_ChatRoom_channel_11"},
                         {CHAT_CHANNEL_TYPE_NEWS, "News", "LC_CHAT_News"},
                         {CHAT_CHANNEL_TYPE_PRIVATE, "Own", "LC_CHAT_ChatRoom_paging"}};

Page MainPage() { return UI_GetPageLayerByName(kPage); }

// Returns false for a public channel that the player isn't in, such as that of an alliance.
bool CanOpen(int channelType) {
  // A public channel can be opened once a channel key is bound to its type. The private tab only
  // shows a list, so it can always be opened.
  return !Chat_Helper_IsPublicChannel(channelType) || !ChatWindowManager_GetChannelKey(channelType).empty();
}

// Brings the whole page in line with the selected tab. Call it after a change of the tab or of a
// public channel's binding.
void ShowActive() {
  const Page page = MainPage();
  if (!page) return;
  // The player may have left the selected channel, such as that of an alliance, so the page falls
  // back to the world tab.
  if (!CanOpen(state.m_channel)) state.m_channel = CHAT_CHANNEL_TYPE_WORLD;
  for (const Tab& tab : kTabs) {
    const bool active = tab.channelType == state.m_channel;
    // The active tab's button is disabled too, as are those of channels that can't be opened.
    UI_GetButton(page, tab.button).setEnabled(!active && CanOpen(tab.channelType));
    if (Chat_Helper_IsPublicChannel(tab.channelType))
      ChatWindowManager_GetChatWindowUINode(tab.channelType).setVisible(active);
  }
  Show(page, "Chats", state.m_channel == CHAT_CHANNEL_TYPE_PRIVATE);
  // The counters are reset before the tabs are refreshed, or the tab just opened would still show
  // its old number.
  Chat_Helper_ResetPublicChannelNewMessageNum(state.m_channel);
  Chat_Helper_ResetTabNewMessage(state.m_channel);
  Chat_Main_RefreshCustomList();
  Chat_Main_RefreshChannelTabs();
}

// Groups and rooms can be flagged as unread while their counter is 0, so both are checked.
bool HasUnread(const zgame::CChatChannel& channel) {
  return channel.unread > 0 || HasChatRoomRecvFlag(channel.GetChannelKey());
}
}  // namespace

// ---- The channels that the player is in

void Chat_Main_EnterChannel(const std::string& key, int channelType, const std::string& title) {
  const ChatCalls& calls = Chat_CallsOf(channelType);
  if (!calls.channel.arrived) return;  // unknown channel type
  const auto channel = Chat_Helper_AllocChatChannel(key, channelType, kMostMessages);
  // This is 0 for anything but a private chat. Chat_Main_LeaveChannel relies on it to tell which
  // channels can be left.
  channel->info.player = Chat_Private_GetUIDFromPrivateChannelkey(key);
  channel->info.name = title;
  if (!Chat_Helper_IsPublicChannel(channelType)) {
    // A channel that already has callbacks keeps them: entering it again while its window is open
    // must not replace the full set with these two.
    if (!channel->calls.arrived)  // Chat_Private_OpenChannel sets the other callbacks
      channel->calls = {.arrived = calls.channel.arrived, .deleted = calls.channel.deleted};
    return Chat_Main_RefreshCustomList();
  }
  channel->calls = calls.channel;
  channel->SetNewMsgCallback(calls.newMessage);
  ChatWindowManager_BindChannelWindowInfoWithChannelKey(channelType, key);
  if (channelType == CHAT_CHANNEL_TYPE_WORLD) g_PublicChannelJid = key;
  // The messages are requested after the callbacks and the window are set, so that the answer
  // finds both in place.
  channel->AskMessages();
  ShowActive();
}

// Also clears the window of a public channel, because the next channel of this type uses the same one.
void Chat_Main_LeaveChannel(const std::string& key) {
  const auto channel = Chat_Helper_GetChatChannel(key);
  if (!channel || channel->info.player) return;  // private chats can't be left
  const int type = channel->GetType();
  if (!Chat_Helper_IsPublicChannel(type)) {
    if (Chat_Window_Helper_IsCurrentBindCustomChannel(key, type)) Chat_Private_CloseWindow(type);
    // Without this, GetAllChatRoomRecvFlag would go on counting a room that the player has left.
    SetChatRoomRecvFlag(key, false);
  } else if (ChatWindowManager_GetChannelKey(type) == key) {
    // Done only if the window still belongs to this key. If another channel of the same type has
    // been bound since, leaving the old one must not clear the new one's messages.
    ChatWindowManager_ClearUIWindowInfo(type);
    ChatWindowManager_UnbindChannelWindowInfoWithChannelType(type);
    Chat_Helper_ResetPublicChannelNewMessageNum(type);
  }
  Chat_Helper_UnbindChatChannelObj(key);
  ShowActive();
}

// Works on a copy, because parsing changes the message. Messages that can't be parsed or come from
// a blocked player are dropped.
void QL_Chat_OnMessageReceived(const zgame::ChatMessage& received) {
  zgame::ChatMessage message = received;
  if (!QL_Chat_ParseMessage(message, true) || Chat_Helper_IsBlockUid(message.sender.id)) return;
  const bool conversation = Chat_Private_GetUIDFromPrivateChannelkey(message.channel) != 0;
  // The first message of a private chat creates its channel. If the player sent it, the sender's
  // name is the player's own, so the title stays empty and Chat_ShowName looks the other name up
  // by ID. Groups, rooms and public channels aren't created here; their messages are dropped until
  // they have been entered.
  if (conversation && !Chat_Helper_GetChatChannel(message.channel))
    Chat_Main_EnterChannel(message.channel, CHAT_CHANNEL_TYPE_PRIVATE,
                           Chat_Helper_IsChatMessageSender(message) ? "" : message.sender.name);
  if (const auto channel = Chat_Helper_GetChatChannel(message.channel)) channel->Receive(std::move(message));
}

// ---- The main window

void Chat_Main_PreInit() { Note(__func__); }  // the page is created when the player opens it

void Chat_Main_OpenMainWindow() {
  const Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_MoveIn_Bottom);
  if (!page) return;
  UI_CloseOnTouch(page, "Close");
  for (const Tab& tab : kTabs) {
    Say(page, tab.button, tab.title);
    OnTouch(page, tab.button, [type = tab.channelType] { Chat_Main_SetActiveChannel(type); });
    // The public windows are all opened here, before ShowActive makes the active one visible and
    // hides the others.
    if (Chat_Helper_IsPublicChannel(tab.channelType)) Chat_Window_Open(tab.channelType);
  }
  ShowActive();
  // The exchange clears the flag, so the announcement comes up once per request.
  if (std::exchange(state.m_showAnnouncement, false)) Olympus_Job_ShowAnnounce();
}
void Chat_Main_CloseMainWindow() { UI_ClosePageLayerByName(kPage, EUICloseAction_MoveOut_Bottom); }
void Chat_Main_ForceCloseAllWindow() {
  Note(__func__);
  for (const char* page : {"UI/Chat_Misc", "UI/Chat_Share", "UI/Chat_Private", kPage}) UI_ClosePageLayerByName(page);
}
bool Chat_Main_IsOpen() { return static_cast<bool>(MainPage()); }

int Chat_Main_GetCurrentActiveChannelType() { return state.m_channel; }
void Chat_Main_SetCurrentActiveChannelType(int channelType) {
  // A type without a tab is ignored and the previous selection stays.
  if (std::ranges::find(kTabs, channelType, &Tab::channelType) != std::end(kTabs)) state.m_channel = channelType;
}
void Chat_Main_SetActiveChannel(int channelType) {
  Chat_Main_SetCurrentActiveChannelType(channelType);
  ShowActive();
}

void Chat_Main_RefreshWorldChannelTitle() { Note(__func__); }
void Chat_Main_RefreshChannelTabs() {
  // Comes before the check for the page, because the red dot in the menu bar must be right while
  // the chat is closed.
  MainManue_ShowPrivateChatTips(Chat_Helper_GetChatChannelNewMessageNum(CHAT_CHANNEL_TYPE_PRIVATE) > 0);
  const Page page = MainPage();
  if (!page) return;
  for (const Tab& tab : kTabs) {
    const int unread = Chat_Helper_GetChatChannelNewMessageNum(tab.channelType);
    const Node button = UI_GetNode(page, tab.button);
    Write(button, "Unread", std::to_string(unread));
    Show(button, "Unread", unread > 0);
  }
}

// Lists the private chats, groups and rooms: unread ones first, then by their latest message.
void Chat_Main_RefreshCustomList() {
  const Page page = MainPage();
  if (!page) return;
  std::vector<std::shared_ptr<zgame::CChatChannel>> channels = Util_GetChatMananger().GetChannels();
  std::erase_if(channels, [](const auto& channel) { return Chat_Helper_IsPublicChannel(channel->GetType()); });
  const auto latest = [](const auto& channel) {
    // A channel without messages counts as sent at 0 and so ends up last among those with the same
    // unread state.
    return channel->GetLatestMessage() ? channel->GetLatestMessage()->sentAt : 0;
  };
  // Pairs compare the unread state first: an unread channel last written to at 100 comes before a
  // read one at 900. Channels that are equal in both keep their order.
  std::ranges::stable_sort(channels, std::greater(),
                           [&](const auto& channel) { return std::pair(HasUnread(*channel), latest(channel)); });
  const ListView list = UI_GetListView(page, "Chats");
  list.removeAllItems();
  for (const auto& channel : channels) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "ChatRow"));
    Chat_ShowName(UI_GetText(row, "Name"), *channel);
    // The "!" is for channels that are only flagged, without a number. For a read channel it is
    // written too, but the next line hides it.
    Write(row, "Unread", channel->unread ? std::to_string(channel->unread) : "!");
    Show(row, "Unread", HasUnread(*channel));
    // The row keeps the key and not the channel, so a tap on a channel that has been removed
    // meanwhile finds nothing and does nothing.
    row.addTouchEventListener([key = channel->GetChannelKey()] { Chat_Private_OpenChannel(key); });
  }
}
void Chat_Main_PerClear_CustomListCache() { Chat_Main_RefreshCustomList(); }

void Chat_Main_RequestChatBlockInfoList() { Util_GetQLChatSDKHandler().AskBlocked(); }
void Chat_Main_InitBubbleCacheWhileCleanChatManager() { Note(__func__); }

// The king's announcement is shown when the player opens the chat the next time.
void Chat_Main_AddFloatingMessage(int kind) {
  if (kind == FLOATING_MESSAGE_TYPE_KING_ANNOUNCE) state.m_showAnnouncement = true;
  Note(__func__);
}
void Chat_Window_SetAnnonumentChangeTitle(int) { Note(__func__); }
void Chat_Window_RefreshFloatingPanel(int) { Note(__func__); }
void Chat_Window_RefreshRedBagCostInfo() { Note(__func__); }

MODULE(Pages, ChatPages) {
  // Returns to the world tab and drops a pending announcement.
  state = {};
  g_PublicChannelJid.clear();
}
