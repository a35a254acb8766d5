#include "chat/Session.h"

#include "host/Log.h"
#include "outside/Chat.h"

void Chat_Helper_DoLogOut() {
  zgame::Note(__func__);
  Chat_Main_ForceCloseAllWindow();
}

void Chat_Helper_QuickReConnect() {
  Chat_Helper_DoLogOut();
  Chat_Main_InitBubbleCacheWhileCleanChatManager();
}
