/*
 * Lets the player pick a chat and sends the shared object there with some words. The window lists
 * the channels that aren't public, and a tap on a row closes the page only if the send succeeds.
 */
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/Channels.h"
#include "chat/Send.h"
#include "core/Host.h"
#include "outside/Chat.h"

namespace {
constexpr char kPage[] = "UI/Chat_Share";

bool ShareInto(const std::string& key, const std::string& words, const Share& what) {
  // A key that yields a player ID addresses the message to that player; 0 means that the key
  // itself names the channel.
  const int64_t player = Chat_Private_GetUIDFromPrivateChannelkey(key);
  const ChatTarget to = player ? ChatTarget{.player = player} : ChatTarget{.channel = key};
  if (!Chat_Send(to, words, what)) return false;
  Tip("LC_HINT_MailShare");
  return true;
}
}  // namespace

void Chat_Share_OpenWindow(const std::string& words, const Share& what) {
  const Page page = UI_OpenPage(kPage, "LC_CHAT_Share_into");
  if (!page) return;
  const ListView list = UI_GetListView(page, "Chats");
  list.removeAllItems();
  for (const auto& channel : Util_GetChatMananger().GetChannels()) {
    if (Chat_Helper_IsPublicChannel(channel->GetType())) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "ChatRow"));
    Write(row, "Name", channel->info.name);
    // Captures copies, because the references end with this call and the tap comes later.
    row.addTouchEventListener([key = channel->GetChannelKey(), words, what] {
      if (ShareInto(key, words, what)) UI_ClosePageLayerByName(kPage);
    });
  }
  Show(page, "Nobody", list.getItemsCount() == 0);
  Say(page, "Nobody", "LC_CHAT_Nobody");
}
