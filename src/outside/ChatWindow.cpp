/*
 * Builds a chat window inside a given node, fills it with bubbles sorted by time and sends what
 * the player types. Chat_Window_AddMessage is the path for stored, new and requested messages: it
 * drops known uids, makes a bubble, inserts it by time and scrolls if the player was at the end.
 * Bubbles and listeners keep only the channel type and the uid, and look the message up again on a
 * tap, since it may be gone by then. Drafts and the functions that open messages are shared by all
 * windows.
 */
#include "outside/ChatWindow.h"

#include <map>

#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/NotAvailable.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "chat/Channels.h"
#include "chat/RedBag.h"
#include "chat/Send.h"
#include "chat/Text.h"
#include "chat/Translation.h"
#include "core/Module.h"
#include "host/Actions.h"
#include "host/Kept.h"
#include "outside/Chat.h"
#include "outside/Union.h"

using zgame::ChatMessage;

namespace {
enum { kInput = 86, kEmoji = 937, kGifts = 126, kRedPacket = 230 };  // tags, because guides point at these controls
constexpr char kLayout[] = "UI/Chat_Window";
constexpr int kEmojiCount = 50, kHeadHeight = 34;
constexpr double kLoadLineSeconds = 2;

// The function behind a bubble's Open button, by message kind. MakeBubble hides the button for a
// kind that has no entry here when the bubble is made.
Kept<std::map<int, void (*)(const ChatMessage&)>> openers;

// Text that the player has typed but not sent, by channel key. It is kept when the page closes or the connection is lost.
std::map<std::string, std::string> drafts;
void KeepDraft(int channelType, const std::string& words) { drafts[ChatWindowManager_GetChannelKey(channelType)] = words; }

// Returns the message of a bubble, or null if the channel no longer has it.
ChatMessage* FindMessage(int channelType, const std::string& uid) {
  const auto channel = Chat_Helper_GetChatChannel(ChatWindowManager_GetChannelKey(channelType));
  return channel ? channel->Find(uid) : nullptr;
}

// Does nothing if the message has left the channel since its bubble was made, or if nothing is
// registered for its kind.
void OpenMessage(int channelType, const std::string& uid) {
  const ChatMessage* message = FindMessage(channelType, uid);
  if (!message) return;
  const auto open = openers->find(message->kind);
  // Passes a copy: the page may close and delete the channel.
  if (open != openers->end()) open->second(ChatMessage(*message));
}

// Switches between the translation and the original text. The first time, requests the translation.
void Translate(int channelType, const std::string& uid) {
  ChatMessage* message = FindMessage(channelType, uid);
  if (!message) return;
  const Node window = ChatWindowManager_GetChatWindowUINode(channelType);
  const Node bubble = Chat_Window_GetMessageDataBubbleWidget(ChatWindowManager_GetMessageList(window), uid);
  // The button stays disabled while the translation is requested, so that a second tap can't
  // request it again. Chat_Window_StopMessageBubbleTranslateAction enables it.
  if (Chat_Helper_NeedTranslateChatMessage(*message)) {
    UI_GetButton(bubble, "Translate").setEnabled(false);
    return Chat_Helper_GetChatChannel(message->channel)->Translate(uid, Chat_Helper_GetUserLanguageInGoogleFormat());
  }
  // From here on both texts are at hand, so only the flag in the channel's message changes, and
  // the bubble is drawn again from it.
  const bool translated = message->shown == enShowChatText_WithTranslateString;
  message->shown = translated ? enShowChatText_WithOrgString : enShowChatText_WithTranslateString;
  Chat_Window_RefreshChatTextInfo(bubble, *message);
}

void Send(int channelType) {
  const ChatWindowHandler window = ChatWindowManager_GetChatWindowHandler(channelType);
  if (!window) return;
  const EditBox words = UI_GetTextField(window.ptrUINode, "Message");
  // If the message isn't sent, the words stay in the box. After a send the draft is emptied too,
  // or Chat_Window_Open would put the sent text back into the box.
  if (!Chat_Helper_SendTextMessage(*window.ptrInfo, words.getString())) return;
  words.setString("");
  KeepDraft(channelType, "");
}

void ShowEmoji(int channelType, bool show) {
  const ChatWindowHandler window = ChatWindowManager_GetChatWindowHandler(channelType);
  if (!window) return;
  window.ptrInfo->inputPanel_status = show ? g_TOUCH_PANEL_EMOJI : g_TOUCH_PANEL_CLOSE;
  window.ptrInfo->bEmojiPanelShow = show;
  const ListView panel = UI_GetListView(window.ptrUINode, "EmojiPanel");
  panel.setVisible(show);
  if (!show) return;
  // The cells are made only the first time the panel is shown. The exchange reads the old flag and
  // sets it in one step, so later calls find it true and stop here.
  const bool isFilled = std::exchange(window.ptrInfo->bEmojiPanelInit, true);
  if (isFilled) return;
  for (int emoji = 1; emoji <= kEmojiCount; ++emoji) {
    // Emoji numbers start at 1 but cell positions at 0: emoji 1 goes to position 0, and emoji 50
    // to position 49.
    const Button cell(UI_AddCell(panel, UI_GetNode(window.ptrUINode, "EmojiRow"), static_cast<size_t>(emoji - 1)));
    cell.loadTextureNormal("emoji_" + std::to_string(emoji) + ".png");
    cell.addTouchEventListener([channelType, emoji] {
      // Finds the box at the time of the tap and appends a tag to its text: emoji 7 turns "Hi"
      // into "Hi<7>". The draft is kept here as well, so that it includes the emoji.
      const EditBox words = UI_GetTextField(ChatWindowManager_GetChatWindowUINode(channelType), "Message");
      words.setString(words.getString() + "<" + std::to_string(emoji) + ">");
      KeepDraft(channelType, words.getString());
    });
  }
}

Layout MakeBubble(const Node& window, int channelType, const ChatMessage& message) {
  const std::string uid = message.uid();
  const Layout bubble = UI_GetCloneLayout(UI_GetLayout(window, "Bubble"));
  // The list has no other record of which message a bubble shows:
  // Chat_Window_GetMessageDataBubbleWidget compares this uid, and InsertIndex compares the time
  // stored below it.
  bubble.setStringUserData(uid);
  bubble.setInt64UserData(message.sentAt);
  Write(bubble, "Sender", Chat_Helper_GetChatMessageSenderName(message));
  Say(bubble, "President", "LC_CHAT_President");
  Show(bubble, "President", message.sender.isPresident);
  Write(bubble, "Time", GetFormatTimeYMDHMString(message.sentAt / 1000, "/"));
  OnTouch(bubble, "Sender", [sender = message.sender] { Chat_Misc_Open(sender); });
  // The name reacts to a tap only if the message has a sender ID and isn't the player's own.
  UI_GetButton(bubble, "Sender").setTouchEnabled(message.sender.id && !Chat_Helper_IsChatMessageSender(message));
  Show(bubble, "Open", openers->contains(message.kind));
  Say(bubble, "Open", "LC_COMMON_View");
  OnTouch(bubble, "Open", [channelType, uid] { OpenMessage(channelType, uid); });
  Say(bubble, "Translate", "LC_CHAT_Translate");
  OnTouch(bubble, "Translate", [channelType, uid] { Translate(channelType, uid); });
  Chat_Window_RefreshChatTextInfo(bubble, message);
  return bubble;
}

// Returns the index that keeps the list sorted by time. Requested messages are added from the newest to the oldest, so one
// with the same time as another goes above it.
int InsertIndex(const ListView& list, int64_t sentAt, bool older) {
  // Searches from the end and passes each bubble that must stay below. For a new message these are
  // the later ones, for an older one also those of the same time. With the times 100, 200, 200,
  // 300, a new message of 200 gets index 3 and an older one gets index 1.
  int place = list.getItemsCount();
  while (place > 0 && list.getItem(place - 1).getInt64UserData() >= sentAt + !older) --place;
  return place;
}

// Returns whether the end of the list is visible. Only then does the list scroll to new messages of other players.
bool ShowsNewest(const ListView& list) {
  // A position of 99 percent or more counts as the end. A list that fits into its view can't
  // scroll, so its end is visible whatever the percentage.
  constexpr double kNearly = 99;
  return list.getInnerContainerSize().height <= list.getContentSize().height || list.getPercentVertical() >= kNearly;
}

void OpenPlace(const ChatMessage& message) {
  const auto& place = message.about<zgame::SharedPlace>();
  Chat_Main_ForceCloseAllWindow();
  CommUIFunc_JumpToWorldMap(place.x, place.y, place.server);
}
void OpenAlliance(const ChatMessage& message) { Union_OtherMemberReq(message.sender.allianceID); }
}  // namespace

// Does nothing if the channel type has no window node. Otherwise it removes what the node contains
// before it adds the layout, so a second call doesn't stack two windows.
void Chat_Window_Open(int channelType) {
  const Node window = ChatWindowManager_GetChatWindowUINode(channelType);
  if (!window) return;
  ChatWindowManager_ResetChatWindowInfo(channelType);
  window.removeAllChildren();
  window.addChild(UI_CreatePageLayer(kLayout, false));
  Say(window, "Earlier", "LC_CHAT_Earlier");
  Say(window, "Send", "LC_CHAT_Send");
  OnTouch(window, "Send", [channelType] { Send(channelType); });
  const EditBox words = UI_GetTextField(window, "Message");
  // For a channel without a draft, the lookup creates an empty one, so the box starts empty.
  words.setString(drafts[ChatWindowManager_GetChannelKey(channelType)]);
  words.addReturnListener([channelType](const EditBox& typed) { KeepDraft(channelType, typed.getString()); });
  OnTouch(window, kEmoji,
          [channelType] { ShowEmoji(channelType, !ChatWindowManager_GetChatWindowInfo(channelType)->bEmojiPanelShow); });
  Show(window, kRedPacket, Chat_Helper_IsRedBagChannel(channelType));
  OnTouch(window, kRedPacket, [] { NotAvailable("red packets"); });
  OnTouch(window, "Earlier", [channelType] {
    if (const auto channel = Chat_Helper_GetChatChannel(ChatWindowManager_GetChannelKey(channelType))) channel->AskHistory();
  });
  // SIZE_MAX sets no practical limit on the number of messages. They are added as not older, so
  // those with the same time keep the order in which they come.
  for (const ChatMessage* message : Chat_Helper_GetLastChatMessage(ChatWindowManager_GetChannelKey(channelType), SIZE_MAX))
    Chat_Window_AddMessage(channelType, *message, false);
}

void Chat_Window_AddMessage(int channelType, const ChatMessage& message, bool older) {
  const Node window = ChatWindowManager_GetChatWindowUINode(channelType);
  // A message can arrive twice, for example as new and again in the history. The uid recorded
  // below makes the second call return here.
  if (!window || ChatWindowManager_IsChatMessageExist(channelType, message.uid())) return;
  ChatWindowManager_AddChatMessageUID(channelType, message.uid());
  const ListView list = ChatWindowManager_GetMessageList(window);
  // Must be read before the insertion: the new bubble lengthens the list, and its old end would no
  // longer count as the end. The player's own new message scrolls the list from any position.
  const bool follows = ShowsNewest(list) || (!older && Chat_Helper_IsChatMessageSender(message));
  const Layout bubble = MakeBubble(window, channelType, message);
  list.insertCustomItem(bubble, InsertIndex(list, message.sentAt, older));
  if (follows) list.jumpToBottom();
}
void Chat_Window_ListviewDoRequest(const Node& window) { ChatWindowManager_GetMessageList(window).refreshView(); }
void Chat_Window_ClearListView(const Node& window, int channelType) {
  // The list and the recorded uids must be cleared together. If the uids stayed,
  // Chat_Window_AddMessage would refuse to show the same messages again.
  ChatWindowManager_GetMessageList(window).removeAllItems();
  ChatWindowManager_CleanChatMessageUID(channelType);
}

Node Chat_Window_GetMessageDataBubbleWidget(const ListView& list, std::string_view uid) {
  for (int i = 0; i < list.getItemsCount(); ++i)  // finds the oldest messages first, because these are removed all the time
    if (list.getItem(i).getStringUserData() == uid) return list.getItem(i);
  // An empty node means that no bubble has this uid. Chat_Window_RefreshChatTextInfo returns on
  // it.
  return {};
}
void Chat_Window_RemoveChatBubbleFromListView(const ListView& list, std::string_view uid) {
  // Without a bubble for the uid, the index is expected to be negative and nothing is removed.
  const int place = list.getIndex(Chat_Window_GetMessageDataBubbleWidget(list, uid));
  if (place >= 0) list.removeItem(place);
}

// Shows the text and moves the line with the sender above it, because the height of the text varies.
void Chat_Window_RefreshChatTextInfo(const Node& bubble, const ChatMessage& message) {
  if (!bubble) return;
  const bool translated = message.shown == enShowChatText_WithTranslateString;
  const std::string words = Chat_Helper_GenerateMessageRichTextString(message, translated);
  const RichText shown = UI_ShowRichText(UI_GetText(bubble, "Words"), words, {.stands = Stands::Bottom});
  const double height = shown.getContentSize().height;
  // The bubble is as high as the text plus the head. Text with a height of 60 gives a bubble of
  // 94, with the head at 60, just above the text.
  bubble.setContentSize(bubble.getContentSize().width, height + kHeadHeight);
  UI_GetNode(bubble, "Head").setPositionY(height);
  // The button stays while the translation is shown, as it also leads back to the original text.
  Show(bubble, "Translate", translated || !message.translation.empty() || Chat_Helper_NeedTranslateChatMessage(message));
}
void Chat_Window_StopMessageBubbleTranslateAction(const Node& window, const ChatMessage& message) {
  const Node bubble = Chat_Window_GetMessageDataBubbleWidget(ChatWindowManager_GetMessageList(window), message.uid());
  UI_Find(bubble, "Translate").setEnabled(true);
}

void Chat_Window_ShowLoadMsg(const Node& window, std::string_view text) {
  Write(window, "LoadLine", text);
  Show(window, "LoadLine");
}
void Chat_Window_HideLoadMsg(const Node& window) { Show(window, "LoadLine", false); }
void Chat_Window_AddHideLoadingSchedual(int channelType) {
  const Node line = UI_Find(ChatWindowManager_GetChatWindowUINode(channelType), "LoadLine");
  // Hides the line after two seconds. The action runs on the line itself, which the callback
  // receives as its argument.
  line.runAction(
      zgame::Sequence({zgame::DelayTime(kLoadLineSeconds), zgame::CallFunc([](Node shown) { shown.setVisible(false); })}));
}

bool Chat_Window_Helper_IsCurrentBindCustomChannel(std::string_view key, int channelType) {
  // Looks at the private window's info whatever the channel type is. Both the type and the key in
  // it must match.
  const ChatWindowInfo* window = ChatWindowManager_GetChatWindowInfo(CHAT_CHANNEL_TYPE_PRIVATE);
  return window->channelType == channelType && window->channelObjKey == key;
}
// The panel numbers its emojis from 1 without gaps, so their count is also the highest ID. Other
// families have none.
int Chat_Window_GetMaxEmojiID(std::string_view family) { return family == "emoji" ? kEmojiCount : 0; }
std::string Chat_Window_Helper_GetRedBagUIConfigFromChatMessage(const ChatMessage& message) {
  return message.about<zgame::RedPacketOffer>().picture;
}

// A later registration for the same kind replaces the earlier one.
void Chat_OnMessageTouched(int kind, void (*open)(const ChatMessage&)) { (*openers)[kind] = open; }

MODULE(Pages, ChatWindow) {
  drafts.clear();
  Chat_OnMessageTouched(SHARE_POS_MESSAGE, OpenPlace);
  Chat_OnMessageTouched(RECRUIT_NTF, OpenAlliance);
}
