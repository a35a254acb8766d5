/*
 * Opens the dialog for sharing and sends the result. ShareQuestion_Ask fills the page and ties
 * each button to a callback that keeps its own copy of the question. A tap on a public channel
 * goes through the share limit before anything is sent, while a private chat hands text and share
 * to another window.
 */
#include "chat/ShareQuestion.h"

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
constexpr char kPage[] = "UI/wildbuilding_share";

void ShareIntoPublic(int channelType, const std::string& words, const ShareQuestion& question) {
  // Built once, so the limit and the message use the same subject.
  const Share what = question.what();
  if (!Gamelogic_CheckShare(question.limit, std::to_string(channelType) + "#" + what.subject))
    Tip("LC_COMMON_Share_limit_Tips");
  else if (Chat_Send({.channel = ChatWindowManager_GetChannelKey(channelType)}, words, what)) Tip("LC_HINT_MailShare");
  UI_ClosePageLayerByName(kPage);
}
}  // namespace

void ShareQuestion_Ask(ShareQuestion question) {
  const Page page = UI_OpenAnew(kPage, "LC_MAIL_Mail_button4");
  Write(page, "Place", question.caption);
  // 0 and -1 both mean no god here and disable the Parliament button.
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
  // Reads the field at the time of the tap, not when the page opens.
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
    // Read the text before closing the page, because the field belongs to it.
    const std::string text = words();
    const Share what = question.what();
    UI_ClosePageLayerByName(kPage);
    Chat_Share_OpenWindow(text, what);
  });
}
