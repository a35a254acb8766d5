#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>

#include "Enum/Chat.h"
#include "host/Widget.h"

// The state of the chat windows. The world, the alliance, the faith and the news have a window each. The custom window shows
// the conversation, group or chat room that the player opened last.
struct ChatWindowInfo {
  int channelType = 0;        // 0: the custom window is empty
  std::string channelObjKey;  // "" if the window has no channel
  int channelTag = 0;

  int inputPanel_status = g_TOUCH_PANEL_CLOSE;
  bool bEmojiPanelInit = false, bKeyboardAdjustFlag = false, bEmojiPanelShow = false, bNeedHideEmojiPanel = true;
  double inputPanelHeight = 0;
  int64_t iRedBagTipsExpiredSec = 0;  // server time in ms; 0 for no tip

  int64_t iLastMessageId = 0;
  int iNewMsgFlag = 0;
  int64_t RecieverUID = 0;                     // the other player in a conversation
  int iNewMessageNum = 0;                      // unread messages of a public channel
  std::set<std::string> curChatMessageUIDMap;  // the UIDs of the messages on the page

  int64_t timestamp = 0, count = 0, senderUID = 0;  // only external pages use these
};
struct ChatWindowHandler {
  ChatWindowInfo* ptrInfo = nullptr;
  zgame::Node ptrUINode;  // contains the messages
  explicit operator bool() const { return ptrInfo && ptrUINode; }
};

// These functions find a window by its channel type. Its node and handler are empty while its page is closed.
int ChatWindowManager_GetChannelTagWithChannelType(int channelType);
ChatWindowInfo* ChatWindowManager_GetChatWindowInfo(int channelType);
zgame::Node ChatWindowManager_GetChatWindowUINode(int channelType);
ChatWindowHandler ChatWindowManager_GetChatWindowHandler(int channelType);
std::string ChatWindowManager_GetChannelKey(int channelType);
void ChatWindowManager_BindChannelWindowInfoWithChannelKey(int channelType, const std::string& key);
void ChatWindowManager_UnbindChannelWindowInfoWithChannelType(int channelType);
void ChatWindowManager_ResetChatWindowInfo(int channelType);
void ChatWindowManager_ClearUIWindowInfo(int channelType);  // clears a public window, closes the custom one
int ChatWindowManager_GetCurrentPrivateWindowChannelType();
// Returns null if no window shows this channel.
ChatWindowInfo* ChatWindowManager_GetChatWindowInfoWithChannelKey(const std::string& key);

// The messages on the page of a window.
zgame::ListView ChatWindowManager_GetMessageList(const zgame::Node& window);
bool ChatWindowManager_IsChatMessageExist(int channelType, const std::string& uid);
void ChatWindowManager_AddChatMessageUID(int channelType, const std::string& uid);
void ChatWindowManager_DeleteChatMessageUID(int channelType, const std::string& uid);
void ChatWindowManager_CleanChatMessageUID(int channelType);

// Read and set single values of a window.
void ChatWindowManager_SetChatWindowJid(ChatWindowInfo* window, const std::string& jid);
int ChatWindowManager_GetNewMessageNotifyFlag(const ChatWindowInfo* window);
void ChatWindowManager_SetNewMessageNotifyFlag(ChatWindowInfo* window, int flag);
int64_t ChatWindowManager_GetLastMessageId(const ChatWindowInfo* window);
void ChatWindowManager_SetLastMessageId(ChatWindowInfo* window, int64_t id);

// The server time in ms from which the next public message hides a tip in the main menu bar; 0 for no tip.
int64_t ChatWidnowManager_GetRedBagExpiredSec(int channelType);
void ChatWidnowManager_SetRedBagExpiredSec(int channelType, int64_t time);
int64_t ChatWindowManager_GetRallyFlagExpirdSec();
void ChatWindowManager_SetRallyFlagExpirdSec(int64_t time);

// The state of all windows. ChatWindowManager_Destroy resets it.
struct ChatWindows {
  std::map<int, ChatWindowInfo> infoMap;  // by CHAT_TAG_...
  int64_t iRallyFlagExpirdSec = 0;
  ChatWindows();
};
ChatWindows& ChatWindowManager_GetWindowManagerInstance();
void ChatWindowManager_Destroy();
