#include "outside/ChatBar.h"

#include "Enum/MenuBar.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "chat/Channels.h"
#include "chat/Text.h"
#include "core/Module.h"
#include "outside/Chat.h"
#include "outside/MainMenuBar.h"

namespace {
constexpr size_t kPreview = 40;  // characters of a message

struct State {
  std::string m_channel, m_message;  // IDs of the last message and its channel
  bool m_showRallyTip = false;
  std::set<int> m_redPacketChannels;  // types of the channels with red packets
} state;
// Returns the sender and text of the last message. Empty if it was deleted, for example because the sender was blocked.
std::string Preview() {
  const auto channel = Chat_Helper_GetChatChannel(state.m_channel);
  const zgame::ChatMessage* message = channel ? channel->Find(state.m_message) : nullptr;
  if (!message) return "";
  const bool translated = message->shown == enShowChatText_WithTranslateString;
  return PlainText(message->sender.name) + " : " +
         Chat_Helper_GenerateMessageRichTextString(*message, translated, true, kPreview);
}
}  // namespace

void MainMenuBar_RefreshChat() {
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  if (!bar) return;
  UI_ShowRichText(UI_GetText(bar, "LastMessage"), Preview(), {.stands = Stands::Bottom});
  Say(bar, "RallyTip", "LC_COMMON_Rally");
  Show(bar, "RallyTip", state.m_showRallyTip);
  Say(bar, "RedPacketTip", "LC_CHAT_Red_packet");
  Show(bar, "RedPacketTip", !state.m_redPacketChannels.empty());
}

void MainMenuBar_ShowChatSimpleInfoPanel(int, const zgame::ChatMessage& message) {
  state.m_channel = message.channel;
  state.m_message = message.uid();
  MainMenuBar_RefreshChat();
}
void MainMenuBar_UpdateChatMenuMessageWithTranslateRes(int, const zgame::ChatMessage&) { MainMenuBar_RefreshChat(); }

void MainManue_ShowPrivateChatTips(bool show) {
  MainMenuBar_Mark(MenuBar::kChat, show);
  Event_SeaPVP_Mainmenubar_RefreshBottom();  // the menu bar of the sea battle has its own red dot
}
void MainManue_ShowRallyChatTips(bool show) {
  state.m_showRallyTip = show;
  MainMenuBar_RefreshChat();
}
void MainManue_ShowRedBagChatTips(int channelType, bool show) {
  if (show) state.m_redPacketChannels.insert(channelType);
  else state.m_redPacketChannels.erase(channelType);
  MainMenuBar_RefreshChat();
}

MODULE(Pages, ChatBar) {
  state = {};
  MainMenuBar_OnTouch(MenuBar::kChat, Chat_Main_OpenMainWindow);
}
