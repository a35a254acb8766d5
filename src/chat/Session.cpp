#include "chat/Session.h"

#include "chat/Service.h"
#include "chat/Windows.h"
#include "core/Host.h"
#include "host/Chat.h"
#include "host/Log.h"
#include "outside/Chat.h"
#include "outside/ChatBar.h"

namespace {
// After the next login, the chat service sends the unread messages of private chats, groups and rooms again.
void ClearTips() {
  for (const auto& channel : Util_GetChatMananger().GetChannels()) SetChatRoomRecvFlag(channel->GetChannelKey(), false);
  for (int type = CHAT_CHANNEL_TYPE_WORLD; type <= CHAT_CHANNEL_TYPE_PARLIAMENT; ++type)
    MainManue_ShowRedBagChatTips(type, false);
  MainManue_ShowRallyChatTips(false);
  MainManue_ShowPrivateChatTips(false);
}
}  // namespace

void Chat_Helper_DoLogOut() {
  zgame::Note(__func__);
  ClearTips();
  QL_Chat_DoLoginOut();
  Chat_Main_ForceCloseAllWindow();
  // In the released game, the main page may stay open. So its messages are removed: the next session receives them again.
  for (int type = CHAT_CHANNEL_TYPE_WORLD; type <= CHAT_CHANNEL_TYPE_NEWS; ++type) ChatWindowManager_ClearUIWindowInfo(type);
  ChatWindowManager_Destroy();
  Util_GetChatMananger().Reset();
  g_ChatPrivate_Init_flag = false;
}

void Chat_Helper_QuickReConnect() {
  Chat_Helper_DoLogOut();
  Chat_Main_InitBubbleCacheWhileCleanChatManager();
}
