#include "Enum/AccountKey.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/Channels.h"
#include "chat/Send.h"
#include "chat/ShareLimit.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "login/UserInfo.h"
#include "outside/Chat.h"
#include "protobuf/common.pb.h"

namespace {
constexpr char kQuestion[] = "UI/wildbuilding_share", kPage[] = "UI/Chat_Share";

bool ShareInto(const std::string& key, const std::string& words, const Share& what) {
  const int64_t player = Chat_Private_GetUIDFromPrivateChannelkey(key);
  const ChatTarget to = player ? ChatTarget{.player = player} : ChatTarget{.channel = key};
  if (!Chat_Send(to, words, what)) return false;
  Tip("LC_HINT_MailShare");
  return true;
}

void ShareIntoPublic(int channelType, const std::string& words, const ShareQuestion& question) {
  const Share what = question.what();
  if (Gamelogic_CheckShare(question.limit, std::to_string(channelType) + "#" + what.subject))
    ShareInto(ChatWindowManager_GetChannelKey(channelType), words, what);
  else Tip("LC_COMMON_Share_limit_Tips");
  UI_ClosePageLayerByName(kQuestion);
}
}  // namespace

void Chat_Share_Ask(ShareQuestion question) {
  const Page page = UI_OpenAnew(kQuestion, "LC_MAIL_Mail_button4");
  Write(page, "Place", question.caption);
  const int god = GetAccountData().GetIntParam(Account::GodID);
  const struct {
    const char *button, *caption;
    int channel;
    bool enabled;
  } channels[] = {
      {"World", "LC_CHAT_Button_nations", CHAT_CHANNEL_TYPE_WORLD, true},
      {"Alliance", "LC_CHAT_Button_alliance", CHAT_CHANNEL_TYPE_CLUB, g_SimpleAllianceInfo->allianceid() != 0},
      {"Parliament", "LC_CHAT_ChatRoom_channel_11", CHAT_CHANNEL_TYPE_PARLIAMENT, god != 0 && god != -1},
  };
  const auto words = [page] { return std::string(UI_GetTextField(page, "Words").getString()); };
  for (const auto& [button, caption, channel, enabled] : channels) {
    Say(page, button, caption);
    UI_GetButton(page, button).setEnabled(enabled);
    OnTouch(page, button, [=, channel = channel] { ShareIntoPublic(channel, words(), question); });
  }
  Say(page, "Private", "LC_CHAT_ChatRoom_paging");
  UI_GetButton(page, "Private").setEnabled(std::ranges::any_of(Util_GetChatMananger().GetChannels(), [](const auto& chat) {
    return chat->GetType() == CHAT_CHANNEL_TYPE_PRIVATE;
  }));
  OnTouch(page, "Private", [=] {
    const std::string text = words();
    const Share what = question.what();
    UI_ClosePageLayerByName(kQuestion);
    Chat_Share_OpenWindow(text, what);
  });
}

void Chat_Share_OpenWindow(const std::string& words, const Share& what) {
  const Page page = UI_OpenPage(kPage, "LC_CHAT_Share_into");
  if (!page) return;
  const ListView list = UI_GetListView(page, "Chats");
  list.removeAllItems();
  for (const auto& channel : Util_GetChatMananger().GetChannels()) {
    if (Chat_Helper_IsPublicChannel(channel->GetType())) continue;
    const Layout row = UI_AddRow(list, UI_GetNode(page, "ChatRow"));
    Write(row, "Name", channel->info.name);
    row.addTouchEventListener([key = channel->GetChannelKey(), words, what] {
      if (ShareInto(key, words, what)) UI_ClosePageLayerByName(kPage);
    });
  }
  Show(page, "Nobody", list.getItemsCount() == 0);
  Say(page, "Nobody", "LC_CHAT_Nobody");
}
