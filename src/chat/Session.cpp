#include "chat/Session.h"

#include "chat/Service.h"
#include "chat/Windows.h"
#include "core/Host.h"
#include "host/Chat.h"
#include "host/Log.h"
#include "outside/Chat.h"

void Chat_Helper_DoLogOut() {
  zgame::Note(__func__);
  QL_Chat_DoLoginOut();
  Chat_Main_ForceCloseAllWindow();
  ChatWindowManager_Destroy();
  Util_GetChatMananger().Reset();
}

void Chat_Helper_QuickReConnect() {
  Chat_Helper_DoLogOut();
  Chat_Main_InitBubbleCacheWhileCleanChatManager();
}
