/*
 * Keeps one state record per chat window and links it with the controls on the open page. A
 * channel type is turned into a tag, the tag picks the record, and the page and node follow from
 * the type. A public channel has its own record, while the other types share the custom one, which
 * describes a conversation only after a channel type and key are bound to it. The records live in
 * one global object, so pointers to them stay usable only until that object is reset.
 */
#include "chat/Windows.h"

#include "UISystem/UIManager.h"
#include "chat/Channels.h"
#include "core/Module.h"
#include "outside/Chat.h"
#include "outside/ChatWindow.h"

namespace {
ChatWindows windows;

// Returns the tag of the control that contains the messages.
int NodeOf(int channelType) {
  switch (channelType) {
    case CHAT_CHANNEL_TYPE_WORLD: return 335;
    case CHAT_CHANNEL_TYPE_CLUB: return 336;
    case CHAT_CHANNEL_TYPE_PARLIAMENT: return 337;
    case CHAT_CHANNEL_TYPE_NEWS: return 2112;
    default: return 991;
  }
}
}  // namespace

ChatWindows::ChatWindows() {
  for (int tag = CHAT_TAG_WORLD; tag <= CHAT_TAG_NEWS; ++tag) {
    infoMap[tag].channelTag = tag;
    // A public tag has the same number as its channel type, so it is stored directly. Other tags
    // start with 0 and get a type when a channel is bound.
    infoMap[tag].channelType = Chat_Helper_IsPublicChannel(tag) ? tag : 0;
  }
}
ChatWindows& ChatWindowManager_GetWindowManagerInstance() { return windows; }
// Assigning {} runs the constructor, so the map gets its entries again and at() still finds them.
// The old entries are gone, which makes earlier ChatWindowInfo pointers invalid.
void ChatWindowManager_Destroy() { windows = {}; }

int ChatWindowManager_GetChannelTagWithChannelType(int channelType) {
  return Chat_Helper_IsPublicChannel(channelType) ? channelType : CHAT_TAG_CUSTOMER;
}
ChatWindowInfo* ChatWindowManager_GetChatWindowInfo(int channelType) {
  // at() throws for a tag without an entry, so the constructor has to create each tag that can be
  // returned here.
  return &windows.infoMap.at(ChatWindowManager_GetChannelTagWithChannelType(channelType));
}
zgame::Node ChatWindowManager_GetChatWindowUINode(int channelType) {
  const Page page = UI_GetPageLayerByName(Chat_Helper_IsPublicChannel(channelType) ? "UI/Chat_Main" : "UI/Chat_Private");
  return UI_Find(page, NodeOf(channelType));
}
ChatWindowHandler ChatWindowManager_GetChatWindowHandler(int channelType) {
  ChatWindowInfo* window = ChatWindowManager_GetChatWindowInfo(channelType);
  // Takes the type bound to the window, not the argument. Private types share one window, so
  // asking for another conversation yields the node of the bound one.
  const ChatWindowHandler handler{window, ChatWindowManager_GetChatWindowUINode(window->channelType)};
  // Without a node the info pointer is dropped too, so a caller never gets half a handler.
  return handler ? handler : ChatWindowHandler();
}
zgame::ListView ChatWindowManager_GetMessageList(const zgame::Node& window) {
  constexpr int kMessages = 1132, kList = 110;
  return UI_Find<zgame::ListView>(UI_Find(window, kMessages), kList);
}
std::string ChatWindowManager_GetChannelKey(int channelType) {
  return ChatWindowManager_GetChatWindowInfo(channelType)->channelObjKey;
}

void ChatWindowManager_BindChannelWindowInfoWithChannelKey(int channelType, const std::string& key) {
  ChatWindowInfo* window = ChatWindowManager_GetChatWindowInfo(channelType);
  window->channelObjKey = key;
  window->channelType = channelType;
}
void ChatWindowManager_UnbindChannelWindowInfoWithChannelType(int channelType) {
  ChatWindowInfo* window = ChatWindowManager_GetChatWindowInfo(channelType);
  window->channelObjKey.clear();
  window->curChatMessageUIDMap.clear();
  // A public window keeps its type, as it serves the same channel throughout. The custom window
  // falls back to 0, whichever private type was passed.
  if (window->channelTag == CHAT_TAG_CUSTOMER) window->channelType = 0;
}

// Keeps the channel, the number of unread messages, the tips and the partner of a conversation.
void ChatWindowManager_ResetChatWindowInfo(int channelType) {
  ChatWindowInfo* window = ChatWindowManager_GetChatWindowInfo(channelType);
  window->inputPanel_status = g_TOUCH_PANEL_CLOSE;
  window->bEmojiPanelInit = window->bKeyboardAdjustFlag = window->bEmojiPanelShow = false;
  window->bNeedHideEmojiPanel = true;
  window->inputPanelHeight = 0;
  window->iLastMessageId = window->iNewMsgFlag = 0;
  window->curChatMessageUIDMap.clear();
}

void ChatWindowManager_ClearUIWindowInfo(int channelType) {
  const ChatWindowHandler window = ChatWindowManager_GetChatWindowHandler(channelType);
  if (!window) return;
  if (!Chat_Helper_IsPublicChannel(channelType)) return Chat_Private_CloseWindow(channelType);
  Chat_Window_ClearListView(window.ptrUINode, channelType);
}

int ChatWindowManager_GetCurrentPrivateWindowChannelType() { return windows.infoMap.at(CHAT_TAG_CUSTOMER).channelType; }

ChatWindowInfo* ChatWindowManager_GetChatWindowInfoWithChannelKey(const std::string& key) {
  // Unbound windows have an empty key, so an empty search key must not match. If two windows had
  // the same key, the one with the lower tag would be returned.
  for (auto& [tag, window] : windows.infoMap)
    if (!key.empty() && window.channelObjKey == key) return &window;
  return nullptr;
}

bool ChatWindowManager_IsChatMessageExist(int channelType, const std::string& uid) {
  // A message without a UID counts as present, although it is never looked up.
  return uid.empty() || ChatWindowManager_GetChatWindowInfo(channelType)->curChatMessageUIDMap.contains(uid);
}
void ChatWindowManager_AddChatMessageUID(int channelType, const std::string& uid) {
  ChatWindowManager_GetChatWindowInfo(channelType)->curChatMessageUIDMap.insert(uid);
}
void ChatWindowManager_DeleteChatMessageUID(int channelType, const std::string& uid) {
  ChatWindowManager_GetChatWindowInfo(channelType)->curChatMessageUIDMap.erase(uid);
}
void ChatWindowManager_CleanChatMessageUID(int channelType) {
  ChatWindowManager_GetChatWindowInfo(channelType)->curChatMessageUIDMap.clear();
}

// Changes only the key; unlike binding, it leaves the channel type as it is.
void ChatWindowManager_SetChatWindowJid(ChatWindowInfo* window, const std::string& jid) {
  if (window) window->channelObjKey = jid;
}
int ChatWindowManager_GetNewMessageNotifyFlag(const ChatWindowInfo* window) { return window ? window->iNewMsgFlag : 0; }
void ChatWindowManager_SetNewMessageNotifyFlag(ChatWindowInfo* window, int flag) {
  if (window) window->iNewMsgFlag = flag;
}
int64_t ChatWindowManager_GetLastMessageId(const ChatWindowInfo* window) { return window ? window->iLastMessageId : 0; }
void ChatWindowManager_SetLastMessageId(ChatWindowInfo* window, int64_t id) {
  if (window) window->iLastMessageId = id;
}

int64_t ChatWidnowManager_GetRedBagExpiredSec(int channelType) {
  return ChatWindowManager_GetChatWindowInfo(channelType)->iRedBagTipsExpiredSec;
}
void ChatWidnowManager_SetRedBagExpiredSec(int channelType, int64_t time) {
  ChatWindowManager_GetChatWindowInfo(channelType)->iRedBagTipsExpiredSec = time;
}
int64_t ChatWindowManager_GetRallyFlagExpirdSec() { return windows.iRallyFlagExpirdSec; }
void ChatWindowManager_SetRallyFlagExpirdSec(int64_t time) { windows.iRallyFlagExpirdSec = time; }

MODULE(Features, ChatWindows) { windows = {}; }
