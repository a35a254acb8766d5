#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/Channels.h"
#include "chat/Send.h"
#include "core/Host.h"
#include "outside/Chat.h"

namespace {
constexpr char kPage[] = "UI/Chat_Share";

void ShareInto(const std::string& key, const std::string& words, const Share& what) {
  const int64_t player = Chat_Private_GetUIDFromPrivateChannelkey(key);
  const ChatTarget to = player ? ChatTarget{.player = player} : ChatTarget{.channel = key};
  if (!Chat_Send(to, words, what)) return;
  UI_ClosePageLayerByName(kPage);
  TipsManager_ShowTips(GetGameTextChar("LC_HINT_MailShare"));
}
}  // namespace

void Chat_Share_OpenWindow(const std::string& words, const Share& what) {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (!page) return;
  Say(page, "Title", "LC_CHAT_Share_into");
  UI_CloseOnTouch(page, "Close");
  const ListView list = UI_GetListView(page, "Chats");
  list.removeAllItems();
  for (const auto& channel : Util_GetChatMananger().GetChannels()) {
    if (Chat_Helper_IsPublicChannel(channel->GetType())) continue;
    const Layout row = UI_GetCloneLayout(UI_GetLayout(page, "ChatRow"));
    Write(row, "Name", channel->info.name);
    row.addTouchEventListener([key = channel->GetChannelKey(), words, what] { ShareInto(key, words, what); });
    list.pushBackCustomItem(row);
  }
  Show(page, "Nobody", list.getItemsCount() == 0);
  Say(page, "Nobody", "LC_CHAT_Nobody");
}
