#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "chat/Share.h"

namespace zgame {
class CChatChannel;
}

// The pages of the chat: a tab for each public channel, and one for the player's private chats, groups and rooms. The
// channels and their messages are stored in src/chat; ChatWindow.h shows the messages.

void Chat_Main_PreInit();
void Chat_Main_OpenMainWindow();
void Chat_Main_CloseMainWindow();
void Chat_Main_ForceCloseAllWindow();
bool Chat_Main_IsOpen();
int Chat_Main_GetCurrentActiveChannelType();  // the open tab: CHAT_CHANNEL_TYPE_...
// Selects the tab that is shown when the page opens. Chat_Main_SetActiveChannel also refreshes an open page.
void Chat_Main_SetCurrentActiveChannelType(int channelType);
void Chat_Main_SetActiveChannel(int channelType);
void Chat_Main_RefreshWorldChannelTitle();
void Chat_Main_RefreshChannelTabs();
void Chat_Main_RefreshCustomList();
void Chat_Main_RequestChatBlockInfoList();
void Chat_Main_InitBubbleCacheWhileCleanChatManager();
int64_t Chat_Main_GetGroupLastOpenTimeByChannelKey(std::string_view key);  // server time in ms when last closed; 0: never
void Chat_Main_AddFloatingMessage(int kind);                               // FLOATING_MESSAGE_TYPE_KING_ANNOUNCE

void Chat_Window_SetAnnonumentChangeTitle(int titleID);  // the title of the player who wrote the announcement
void Chat_Window_RefreshFloatingPanel(int channelType);
void Chat_Window_RefreshRedBagCostInfo();

// Private chats, groups and rooms are identified by their channel keys. The key of a private chat contains the other
// player's ID.
void Chat_Private_OpenWindow2(int64_t userID, const std::string& name, int icon);
void Chat_Private_CloseWindow(int channelType);
void Chat_Private_CloseBindChannelWindow();
int64_t Chat_Private_GetUIDFromPrivateChannelkey(std::string_view key);  // 0 if it isn't a private chat
extern bool g_ChatPrivate_Init_flag;  // the private chats are loaded; set to false when the connection to the chat ends
int64_t Chat_PrivateGetReadedMsgID(int64_t userID);
void Chat_PrivateSyncReadedMsgID(int64_t userID, int64_t messageID);
void SetChatRoomRecvFlag(const std::string& key, bool received);  // whether a group or room has unread messages
int GetAllChatRoomRecvFlag();                                     // the number of groups and rooms with unread messages

// Lets the player choose a private chat, group or room in which to share something.
void Chat_Share_OpenWindow(const std::string& words, const Share& what);

void Chat_Misc_Close();

void Chat_Main_PerClear_CustomListCache();

// ---- Only for stand-in pages
// Shows the name of a channel. For a private chat, the other player's name may arrive later.
void Chat_ShowName(const Text& text, const zgame::CChatChannel& channel);
void Chat_Private_OpenChannel(const std::string& key);
bool HasChatRoomRecvFlag(const std::string& key);
// Opens a page with another player's details and buttons to chat, to send a gift and to block. Only the ID is required.
void Chat_Misc_Open(const zgame::ChatSender& player);
