#include "outside/Chat.h"

#include <map>

#include "Enum/Chat.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Number.h"
#include "gamestate/DeviceEvents.h"
#include "core/LogoutCleanup.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

namespace {
struct State {
  int m_channel = CHAT_CHANNEL_TYPE_WORLD;
  std::map<int64_t, int64_t> m_read;  // the last message read, by the other player
} state;

constexpr std::string_view kUser = "gateway|vrh|";  // and the user ID before an "@": a player on the chat service
}  // namespace

void Chat_Main_PreInit() { Note(__func__); }
void Chat_Main_OpenMainWindow() { NotAvailable(__func__); }
void Chat_Main_CloseMainWindow() { Note(__func__); }
void Chat_Main_ForceCloseAllWindow() { Note(__func__); }
bool Chat_Main_IsOpen() { return false; }
int Chat_Main_GetCurrentActiveChannelType() { return state.m_channel; }
void Chat_Main_SetCurrentActiveChannelType(int channelType) { state.m_channel = channelType; }
void Chat_Main_SetActiveChannel(int channelType) { state.m_channel = channelType; }
void Chat_Main_RefreshWorldChannelTitle() { Note(__func__); }
void Chat_Main_RefreshChannelTabs() { Note(__func__); }
void Chat_Main_RefreshCustomList() { Note(__func__); }
void Chat_Main_RequestChatBlockInfoList() { Note(__func__); }
void Chat_Main_InitBubbleCacheWhileCleanChatManager() { Note(__func__); }
int64_t Chat_Main_GetGroupLastOpenTimeByChannelKey(std::string_view) { return 0; }
void Chat_Main_AddFloatingMessage(int) { Note(__func__); }

void Chat_Window_SetAnnonumentChangeTitle(int) { Note(__func__); }
void Chat_Window_RefreshFloatingPanel(int) { Note(__func__); }
void Chat_Window_RefreshRedBagCostInfo() { Note(__func__); }

void Chat_Private_OpenWindow2(int64_t, const std::string&, int) { NotAvailable(__func__); }
void Chat_Private_CloseWindow(int) { Note(__func__); }
void Chat_Private_CloseBindChannelWindow() { Note(__func__); }

int64_t Chat_Private_GetUIDFromPrivateChannelkey(std::string_view key) {
  if (!key.starts_with(kUser)) return 0;
  key.remove_prefix(kUser.size());
  return ToInteger(key);
}
int64_t Chat_PrivateGetReadedMsgID(int64_t userID) { return state.m_read[userID]; }
void Chat_PrivateSyncReadedMsgID(int64_t userID, int64_t messageID) { state.m_read[userID] = messageID; }

void Chat_Share_OpenWindow(const std::string&, const Share&) { NotAvailable(__func__); }

void MainManue_ShowPrivateChatTips(bool) { Note(__func__); }
void MainManue_ShowRallyChatTips(bool) { Note(__func__); }
void MainManue_ShowRedBagChatTips(int, bool) { Note(__func__); }

void Chat_Misc_Close() { Note(__func__); }
void Chat_Main_PerClear_CustomListCache() { Note(__func__); }

MODULE(Pages, ChatPages) {
  state = {};
  Jump_On("openchat", 2, [](const JumpCommand& command) {
    Chat_Main_SetCurrentActiveChannelType(command.number(2));
    Chat_Main_OpenMainWindow();
  });
  Logout_OnCleanUp(LogoutPlace::Chat_Main, Chat_Main_PerClear_CustomListCache);
  OnClosedByBackKey("UI/Chat_Misc", Chat_Misc_Close);
  OnClosedByBackKey("UI/Chat_Main", Chat_Main_CloseMainWindow);
  OnClosedByBackKey("UI/Chat_Private", Chat_Private_CloseBindChannelWindow);
}
