#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "chat/Share.h"

// The windows of the chat and its parts of the main menu bar. The channels themselves are kept by the chat modules.

void Chat_Main_PreInit();
void Chat_Main_OpenMainWindow();
void Chat_Main_CloseMainWindow();
void Chat_Main_ForceCloseAllWindow();
bool Chat_Main_IsOpen();
int Chat_Main_GetCurrentActiveChannelType();  // the open tab, a CHAT_CHANNEL_TYPE_
void Chat_Main_SetCurrentActiveChannelType(int channelType);
void Chat_Main_SetActiveChannel(int channelType);
void Chat_Main_RefreshWorldChannelTitle();
void Chat_Main_RefreshChannelTabs();
void Chat_Main_RefreshCustomList();
void Chat_Main_RequestChatBlockInfoList();
void Chat_Main_InitBubbleCacheWhileCleanChatManager();
int64_t Chat_Main_GetGroupLastOpenTimeByChannelKey(std::string_view key);
void Chat_Main_AddFloatingMessage(int kind);  // FLOATING_MESSAGE_TYPE_KING_ANNOUNCE

void Chat_Window_SetAnnonumentChangeTitle(int titleID);  // of him who wrote the announcement
void Chat_Window_RefreshFloatingPanel(int channelType);
void Chat_Window_RefreshRedBagCostInfo();

// Private chats. The key of a channel holds the other player's ID.
void Chat_Private_OpenWindow2(int64_t userID, const std::string& name, int icon);
void Chat_Private_CloseWindow(int channelType);
void Chat_Private_CloseBindChannelWindow();
int64_t Chat_Private_GetUIDFromPrivateChannelkey(std::string_view key);  // 0 for another kind of channel
int64_t Chat_PrivateGetReadedMsgID(int64_t userID);
void Chat_PrivateSyncReadedMsgID(int64_t userID, int64_t messageID);

void Chat_Share_OpenWindow(const std::string& words, const Share& what);  // the player picks the chat to share into

void MainManue_ShowPrivateChatTips(bool show);
void MainManue_ShowRallyChatTips(bool show);
void MainManue_ShowRedBagChatTips(int channelType, bool show);

void Chat_Misc_Close();
void Chat_Main_PerClear_CustomListCache();
