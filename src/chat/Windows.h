#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>

#include "Enum/Chat.h"
#include "host/Widget.h"

// What each window of the chat shows: one for the world, the alliance, the faith and the news, and one for whichever
// conversation, group or room the player has opened last.
struct ChatWindowInfo {
  int channelType = 0;        // 0: the custom window shows none
  std::string channelObjKey;  // "" while no channel is bound
  int channelTag = 0;

  int inputPanel_status = g_TOUCH_PANEL_CLOSE;
  bool bEmojiPanelInit = false, bKeyboardAdjustFlag = false, bEmojiPanelShow = false, bNeedHideEmojiPanel = true;
  double inputPanelHeight = 0;
  int64_t iRedBagTipsExpiredSec = 0;  // server time in milliseconds; 0: no tip

  int64_t iLastMessageId = 0;
  int iNewMsgFlag = 0;
  int64_t RecieverUID = 0;                     // the partner of a conversation
  int iNewMessageNum = 0;                      // unread, of a public channel
  std::set<std::string> curChatMessageUIDMap;  // the messages on the page

  int64_t timestamp = 0, count = 0, senderUID = 0;  // only pages outside use them
};
struct ChatWindowHandler {
  ChatWindowInfo* ptrInfo = nullptr;
  zgame::Node ptrUINode;  // holds the messages
  explicit operator bool() const { return ptrInfo && ptrUINode; }
};

// By channel type. Null and empty results: there is no such window, or its page is closed.
int ChatWindowManager_GetChannelTagWithChannelType(int channelType);
ChatWindowInfo* ChatWindowManager_GetChatWindowInfo(int channelType);
zgame::Node ChatWindowManager_GetChatWindowUINode(int channelType);
ChatWindowHandler ChatWindowManager_GetChatWindowHandler(int channelType);
std::string ChatWindowManager_GetChannelKey(int channelType);
void ChatWindowManager_BindChannelWindowInfoWithChannelKey(int channelType, const std::string& key);
void ChatWindowManager_UnbindChannelWindowInfoWithChannelType(int channelType);
void ChatWindowManager_ResetChatWindowInfo(int channelType);
void ChatWindowManager_ClearUIWindowInfo(int channelType);  // empties a public window, closes the custom one
int ChatWindowManager_GetCurrentPrivateWindowChannelType();
ChatWindowInfo* ChatWindowManager_GetChatWindowInfoWithChannelKey(const std::string& key);

// The messages on a window's page
zgame::ListView ChatWindowManager_GetMessageList(const zgame::Node& window);
bool ChatWindowManager_IsChatMessageExist(int channelType, const std::string& uid);
void ChatWindowManager_AddChatMessageUID(int channelType, const std::string& uid);
void ChatWindowManager_DeleteChatMessageUID(int channelType, const std::string& uid);
void ChatWindowManager_CleanChatMessageUID(int channelType);

// Single fields
void ChatWindowManager_SetChatWindowJid(ChatWindowInfo* window, const std::string& jid);
int ChatWindowManager_GetNewMessageNotifyFlag(const ChatWindowInfo* window);
void ChatWindowManager_SetNewMessageNotifyFlag(ChatWindowInfo* window, int flag);
int64_t ChatWindowManager_GetLastMessageId(const ChatWindowInfo* window);
void ChatWindowManager_SetLastMessageId(ChatWindowInfo* window, int64_t id);

// Until when tips stand in the main menu bar, in milliseconds of server time; 0 for none.
int64_t ChatWidnowManager_GetRedBagExpiredSec(int channelType);
void ChatWidnowManager_SetRedBagExpiredSec(int channelType, int64_t time);
int64_t ChatWindowManager_GetRallyFlagExpirdSec();
void ChatWindowManager_SetRallyFlagExpirdSec(int64_t time);

// All windows together, and what only all of them know. Destroyed, they are as they were at first.
struct ChatWindows {
  std::map<int, ChatWindowInfo> infoMap;  // by window, a CHAT_TAG_
  int64_t iRallyFlagExpirdSec = 0;
  ChatWindows();
};
ChatWindows& ChatWindowManager_GetWindowManagerInstance();
void ChatWindowManager_Destroy();
