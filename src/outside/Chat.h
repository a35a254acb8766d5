#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "chat/Share.h"

namespace zgame {
class CChatChannel;
}

// The pages of the chat: the public channels with a tab each, the player's conversations, groups and rooms, and the one of
// those that he has opened. The channels themselves are kept by the chat modules, their messages stand in ChatWindow.h.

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

// A conversation, a group or a room by its key. The key of a conversation holds the other player's ID.
void Chat_Private_OpenWindow2(int64_t userID, const std::string& name, int icon);
void Chat_Private_CloseWindow(int channelType);
void Chat_Private_CloseBindChannelWindow();
int64_t Chat_Private_GetUIDFromPrivateChannelkey(std::string_view key);  // 0 for another kind of channel
extern bool g_ChatPrivate_Init_flag;  // his conversations are there; a new session begins without
int64_t Chat_PrivateGetReadedMsgID(int64_t userID);
void Chat_PrivateSyncReadedMsgID(int64_t userID, int64_t messageID);
void SetChatRoomRecvFlag(const std::string& key, bool received);  // a group or room has something new
int GetAllChatRoomRecvFlag();                                     // how many have

// The player picks one of his conversations, groups and rooms, to share something into.
void Chat_Share_OpenWindow(const std::string& words, const Share& what);

void Chat_Misc_Close();

void Chat_Main_PerClear_CustomListCache();

// ---- Only for stand-in pages
void Chat_ShowName(const Text& text, const zgame::CChatChannel& channel);  // also of a partner who isn't known yet
void Chat_Private_OpenChannel(const std::string& key);
bool HasChatRoomRecvFlag(const std::string& key);
// Another player, by his ID and whatever else is known of him, and what can be done with him.
void Chat_Misc_Open(const zgame::ChatSender& player);
