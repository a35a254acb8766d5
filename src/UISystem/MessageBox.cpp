/*
 * Keeps a queue of dialogs and shows one at a time. The public functions turn their arguments into
 * a message, which is appended to the queue and opened as soon as no other dialog is in the way.
 * Buttons carry only the message's ID; a tap looks the message up again, runs the chosen action,
 * removes the message and closes the page. When MessageBox_PageClosed is called, the next message
 * opens. State that outlives a dialog is the last ID and the set of questions that the player has
 * switched off.
 */
#include "UISystem/MessageBox.h"

#include <set>
#include <vector>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Icon.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/RichTexts.h"
#include "UISystem/ShopPrice.h"
#include "UISystem/SupportDesk.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/Actions.h"
#include "host/GameLogic.h"
#include "host/Kept.h"

namespace {
// The values are indexes into kPages, so the order of both must match.
enum : int {
  MessageBoxType_One,
  MessageBoxType_Two,
  MessageBoxType_Item,
  MessageBoxType_Cost,
  MessageBoxType_TwoRadio,
};
constexpr char kPage[] = "UI/ui_messageBox", kItemPage[] = "UI/ui_messageBoxitem", kCostPage[] = "UI/ui_messageBoxCost",
               kRadioPage[] = "UI/ui_messageBoxRadioButton";
// The first two types share a page, so a dialog of one type can't open while the page still shows
// the other.
const char* const kPages[] = {kPage, kPage, kItemPage, kCostPage, kRadioPage};  // by type

constexpr TextStyle kTextStyle{.color = {61, 47, 36}, .size = 22};

// An empty operation is allowed: the button then only dismisses the dialog.
struct Choice {
  std::string caption;
  Action operation;
};

// A dialog in the queue, open or waiting.
struct Message {
  int Type = MessageBoxType_One;
  int ID = 0;
  // While such a message is in the queue, requests that aren't lasting are dropped.
  bool Modal = false;
  // The message survives MessageBox_ClearMessageBoxData and is accepted even while a modal one is
  // waiting.
  bool Lasting = false;
  std::string info{}, title{};
  Choice middle{}, left{}, right{};
  bool rightBtnIsGreen = false;
  // Selects the extra line below the text; 0 hides it.
  int sepType = 0;
  // The question's key in switchedOff.
  int radioType = 0;
  int itemID = 0;
  int64_t cnt = 0, price = 0;  // owned items and shop price at the time of the request
  int64_t Cost = 0;
  int costType = 0;
};

// Adding or removing an entry can move the others, so a pointer from MessageBox_GetMessage is
// valid only until the next change.
std::vector<Message> g_MessageBox_Messages;  // in the order of the requests
struct State {
  // The ID of the dialog on the screen, or 0 if there is none.
  int m_openID = 0;
  // Applies to one message: MessageBox_AddMessage clears it when it uses it.
  bool m_nextIsModal = false;
} state;
Kept<int> lastID;                 // never reused, so that the button of an old dialog can't answer a new one
Kept<std::set<int>> switchedOff;  // questions that the player has switched off

Message* MessageBox_GetMessage(int id) {
  const auto message = std::find_if(g_MessageBox_Messages.begin(), g_MessageBox_Messages.end(),
                                    [&](const Message& one) { return one.ID == id; });
  return message == g_MessageBox_Messages.end() ? nullptr : &*message;
}

void MessageBox_DelMessage(int id) {
  std::erase_if(g_MessageBox_Messages, [&](const Message& one) { return one.ID == id; });
  // Forgetting the open dialog here lets ShowNext open another one.
  if (state.m_openID == id) state.m_openID = 0;
}

// Handles the buttons of all dialog types. The name of the button decides which action runs, so
// the names in the page files must match those compared here.
void MessageBox_CallBack(const Node& button) {
  const int id = button.getIntUserData();
  const std::string pressed = button.getName();
  Message* message = MessageBox_GetMessage(id);
  // The dialog was removed from the queue, but its page is still open.
  if (!message) return UI_ClosePageLayerByName(UI_PageOf(button).getName());
  const char* const name = kPages[message->Type];
  // Remembered so that, after the action, this page can be told apart from a new one with the same
  // name.
  const Page page = UI_GetPageLayerByName(name);
  // The dialog is answered. Its callback can open others, and a change of scene removes it.
  message->Modal = message->Lasting = false;
  // The check mark counts only if the player confirms with Right; after Left it has no effect.
  // Erasing first means that an unchecked box switches the question on again.
  if (pressed == "Right" && message->Type == MessageBoxType_TwoRadio) {
    switchedOff->erase(message->radioType);
    if (UI_GetImageView(page, "CheckMark").isVisible()) switchedOff->insert(message->radioType);
  }
  // Copied out of the message before the call. The action may request another dialog, which can
  // move the queue's elements and leave `message` dangling, so the code below uses only the ID,
  // the name and the page. "Close" matches none of the names and runs nothing.
  Action operation;
  if (pressed == "Left") operation = message->left.operation;
  if (pressed == "Right") operation = message->right.operation;
  if (pressed == "Middle" || pressed == "Use") operation = message->middle.operation;
  if (operation) operation();

  // The callback may have closed this dialog and opened another one on the same page.
  MessageBox_DelMessage(id);
  if (page && page == UI_GetPageLayerByName(name)) UI_ClosePageLayerByName(name);
}

// ---- The pages

void SetUpButton(const Message& message, Button button) {
  // MessageBox_CallBack reads this ID back to find the message.
  button.setIntUserData(message.ID);
  button.addTouchEventListener(MessageBox_CallBack);
  // Ignores touches at first. Otherwise, a quick second tap on the previous dialog would answer this one unread.
  button.setTouchEnabled(false);
  button.runAction(zgame::Sequence({zgame::DelayTime(0.3), zgame::CallFunc([](Button it) { it.setTouchEnabled(true); })}));
}
void SetUpButton(const Message& message, const Node& page, Control button, Control caption, const Choice& choice) {
  Write(page, caption, choice.caption);
  SetUpButton(message, UI_GetButton(page, button));
}

void ShowText(const Message& message, const Page& page) {
  Write(page, "Title", message.title);
  Show(page, "Title", !message.title.empty());
  const RichText text = UI_ShowRichText(UI_GetLayout(page, "Text"), message.info, kTextStyle);
  GetGameLogicManager().SetRichtextHyperlinkTouchCallBack(text);
}

// Shows an optional line that the player can tap. Its handlers don't go through
// MessageBox_CallBack, so a tap here neither answers the dialog nor removes it from the queue.
void ShowLine(const Message& message, const Page& page) {
  Layout line = UI_GetLayout(page, "Line");
  line.setVisible(message.sepType != 0);
  if (message.sepType == MSG_SEP_TYPE_HELPSHIFT) {
    Say(line, "LineText", "LC_COMMON_Mod_3");
    line.addTouchEventListener(Util_HelpshiftWhenDisconnect);
  } else if (message.sepType == MSG_SEP_TYPE_INVALID_MARCH) {
    Say(line, "LineText", "LC_OTHER_Find_Miss_Units1");
    line.addTouchEventListener([] {
      // Started before the request is sent, so that the waiting state is already active when the
      // answer arrives.
      WaitingConnnect_Start();
      Packet_Cmd(REMOVE_MY_INVALID_MARCH_GROUP_REQ);
    });
  }
}

void MessageBox_Create(const Message& message, const Page& page) {
  const bool two = message.Type == MessageBoxType_Two;
  ShowText(message, page);
  ShowLine(message, page);
  Show(page, "OneButton", !two);
  Show(page, "TwoButtons", two);
  // All three buttons are set up whatever the type is. The ones in the hidden panel have empty
  // captions and actions.
  SetUpButton(message, page, "Middle", "MiddleCaption", message.middle);
  SetUpButton(message, page, "Left", "LeftCaption", message.left);
  SetUpButton(message, page, "Right", "RightCaption", message.right);
  if (message.rightBtnIsGreen) UI_GetButton(page, "Right").loadTextureNormal("ui_button_2.png");
}

// Offers to use an item or, if the player has none, to buy it. Both buttons run the same action,
// so the caller's action has to tell the two cases apart.
void MessageBox_CreateItem(const Message& message, const Page& page) {
  const zgame::DataRow item = GetGameData(DataFileItem, message.itemID);
  Util_SetIcon(UI_GetImageView(page, "ItemIcon"), item);
  Say(page, "Title", item.GetChar("STR_LC_T"));
  Say(page, "ItemText", item.GetChar("STR_LC_D"));
  Say(page, "Own", "LC_COMMON_Own1");
  Write(page, "Owned", std::to_string(message.cnt));
  // Uses the count from the request, not the current one, so that the visible button fits the
  // caption chosen in MessageBoxItem_Create.
  Show(page, "Use", message.cnt > 0);
  Show(page, "Middle", message.cnt <= 0);
  SetUpButton(message, page, "Use", "UseCaption", message.middle);
  SetUpButton(message, page, "Middle", "MiddleCaption", message.middle);
  Write(page, "Price", std::to_string(message.price));
  // Has no action, so a tap only dismisses the dialog.
  SetUpButton(message, UI_GetButton(page, "Close"));
}

void MessageBox_CreateCost(const Message& message, const Page& page) {
  ShowText(message, page);
  Show(page, "OneButton", false);
  const Layout buttons = UI_GetLayout(page, "TwoButtons");
  Node(buttons).setVisible(true);
  SetUpButton(message, buttons, "Right", "RightCaption", message.right);
  // The price stands on the confirming button's panel. There is no Left button to set up, because
  // the player declines with Close.
  Write(buttons, "Cost", Whole(message.Cost));
  if (message.costType != 0)
    UI_GetImageView(buttons, "CostIcon").loadTexture(CommUIFunc_GetSmallIconByResType(message.costType));
  SetUpButton(message, UI_GetButton(page, "Close"));
}

void MessageBox_CreateRadio(const Message& message, const Page& page) {
  Write(page, "Title", message.title);
  UI_ShowRichText(UI_GetText(page, "Text"), message.info, kTextStyle);
  SetUpButton(message, page, "Left", "LeftCaption", message.left);
  SetUpButton(message, page, "Right", "RightCaption", message.right);
  const Layout panel = UI_GetLayout(page, "CheckPanel");
  Say(panel, "CheckText", "LC_COMMON_Cancel_PayTips");
  // The mark means "don't ask again", so it is the opposite of MessageBox_IsNeedConfirm.
  Show(panel, "CheckMark", !MessageBox_IsNeedConfirm(message.radioType));
  // Changes only the picture. The choice is stored in MessageBox_CallBack, once the dialog is
  // confirmed.
  OnTouch(panel, "Check", [] {
    ImageView mark = UI_GetImageView(UI_GetPageLayerByName(kRadioPage), "CheckMark");
    mark.setVisible(!mark.isVisible());
  });
}

// ---- The queue

// Opens a dialog. Returns false if the page that it needs is already open.
bool MessageBox_CreateInner(const Message& message) {
  const char* const name = kPages[message.Type];
  if (UI_HasPageLayer(name)) return false;
  const int openAction = message.Type == MessageBoxType_Cost ? EUIOpenAction_FadeIn : EUIOpenAction_Enlarge;
  const Page page = UI_CreatePageLayerByFileName(name, openAction, enZorderMsgBox);
  if (!page) return false;
  // Set before the page is filled. From here on, ShowNext treats this message as the open one.
  state.m_openID = message.ID;
  switch (message.Type) {
    case MessageBoxType_Item: MessageBox_CreateItem(message, page); break;
    case MessageBoxType_Cost: MessageBox_CreateCost(message, page); break;
    case MessageBoxType_TwoRadio: MessageBox_CreateRadio(message, page); break;
    default: MessageBox_Create(message, page);
  }
  return true;
}

void ShowNext() {
  const Message* open = MessageBox_GetMessage(state.m_openID);
  // The message alone isn't enough: if its page has disappeared, the queue must go on.
  if (open && UI_HasPageLayer(kPages[open->Type])) return;
  // Takes the oldest message whose page can be opened. If "UI/ui_messageBox" is still occupied, a
  // later item dialog can overtake a waiting text dialog, because it needs another page.
  for (const Message& message : g_MessageBox_Messages) {
    if (MessageBox_CreateInner(message)) return;
  }
}

// While a modal dialog is open or waiting, only lasting dialogs are added.
void MessageBox_AddMessage(Message message) {
  // A dropped request leaves no trace: neither of its actions ever runs.
  if (!message.Lasting && std::ranges::any_of(g_MessageBox_Messages, &Message::Modal)) return;
  message.ID = ++*lastID;
  // A message that is modal by itself doesn't use up the flag, which then waits for the following
  // one.
  if (!message.Modal) message.Modal = std::exchange(state.m_nextIsModal, false);
  g_MessageBox_Messages.push_back(std::move(message));
  ShowNext();
}
}  // namespace

// Brings the queue in line with a page that is gone. If it closed without an answer, its message
// is removed and no action runs. After an answer, MessageBox_CallBack has already removed the
// message, and only the next one is opened.
void MessageBox_PageClosed(std::string_view page) {
  const Message* open = MessageBox_GetMessage(state.m_openID);
  if (open && kPages[open->Type] == page) MessageBox_DelMessage(open->ID);
  ShowNext();
}

void MessageBox_Ask(std::string text, std::string_view titleKey, std::string_view captionKey, Action yes, bool isGreen) {
  // Cancel gets an empty action, which is also how MessageBox_Refuse recognizes it as the button
  // to press.
  MessageBox_CreateTwo(std::move(text), GetGameTextChar(titleKey), GetGameTextChar("LC_COMMON_Cancel"), {},
                       GetGameTextChar(captionKey), std::move(yes), isGreen);
}

void MessageBox_CreateOne(std::string text, std::string title, std::string caption, Action operation) {
  MessageBox_CreateOneWithType(0, std::move(text), std::move(title), std::move(caption), std::move(operation));
}
void MessageBox_CreateOneWithType(int line, std::string text, std::string title, std::string caption, Action operation) {
  MessageBox_AddMessage({.info = std::move(text),
                         .title = std::move(title),
                         .middle = {std::move(caption), std::move(operation)},
                         .sepType = line});
}

void MessageBox_CreateLasting(std::string text, std::string_view titleKey, std::string_view captionKey, Action operation) {
  MessageBox_AddMessage({.Lasting = true,
                         .info = std::move(text),
                         .title = GetGameTextChar(titleKey),
                         .middle = {GetGameTextChar(captionKey), std::move(operation)}});
}

void MessageBox_CreateTwo(std::string text, std::string title, std::string leftCaption, Action left,
                          std::string rightCaption, Action right, bool rightIsGreen) {
  MessageBox_CreateTwoWithType(0, std::move(text), std::move(title), std::move(leftCaption), std::move(left),
                               std::move(rightCaption), std::move(right), rightIsGreen);
}
void MessageBox_CreateTwoWithType(int line, std::string text, std::string title, std::string leftCaption, Action left,
                                  std::string rightCaption, Action right, bool rightIsGreen) {
  MessageBox_AddMessage({.Type = MessageBoxType_Two,
                         .info = std::move(text),
                         .title = std::move(title),
                         .left = {std::move(leftCaption), std::move(left)},
                         .right = {std::move(rightCaption), std::move(right)},
                         .rightBtnIsGreen = rightIsGreen,
                         .sepType = line});
}

void MessageBoxItem_Create(int itemId, Action confirm, std::string useKey, std::string buyKey) {
  // Read once, so that the caption and the stored count agree even if the dialog has to wait and
  // the number of items changes meanwhile.
  const int64_t owned = Util_GetItemCount(itemId);
  MessageBox_AddMessage({.Type = MessageBoxType_Item,
                         .middle = {GetGameTextChar(owned > 0 ? useKey : buyKey), std::move(confirm)},
                         .itemID = itemId,
                         .cnt = owned,
                         .price = CommUIFunc_GetShopPrice(itemId)});
}

void MessageBoxCost_Create(std::string text, std::string title, std::string caption, Action pay, int64_t amount,
                           int resourceType) {
  MessageBox_AddMessage({.Type = MessageBoxType_Cost,
                         .info = std::move(text),
                         .title = std::move(title),
                         .right = {std::move(caption), std::move(pay)},
                         .Cost = amount,
                         .costType = resourceType});
}

// Always asks. Callers that respect the player's choice check MessageBox_IsNeedConfirm(kind) first
// and run the action directly if it returns false.
void MessageBox_CreateTwoRadioButton(std::string text, std::string title, std::string leftCaption, Action left,
                                     std::string rightCaption, Action right, int kind) {
  MessageBox_AddMessage({.Type = MessageBoxType_TwoRadio,
                         .info = std::move(text),
                         .title = std::move(title),
                         .left = {std::move(leftCaption), std::move(left)},
                         .right = {std::move(rightCaption), std::move(right)},
                         .radioType = kind});
}
bool MessageBox_IsNeedConfirm(int kind) { return !switchedOff->contains(kind); }

void MessageBox_CreateDiamondConfirm(int64_t diamonds, Action spend) {
  if (!spend) return;
  // Without a cost, or with the question switched off, the action runs at once, before this
  // function returns. Otherwise it runs only after a tap on Right.
  if (diamonds <= 0 || !MessageBox_IsNeedConfirm(g_MessageBox_Radio_DiamondConfirm)) return spend();
  const std::string amount = Whole(diamonds);
  MessageBox_AddMessage({.Type = MessageBoxType_TwoRadio,
                         .Modal = true,
                         .info = GameTextStringReplace(GetGameTextChar("LC_COMMON_Use_Diamond_Tips"), amount, 1),
                         .title = GetGameTextChar("LC_POPBOX_Titile_Notice"),
                         .left = {GetGameTextChar("LC_COMMON_Cancel"), {}},
                         .right = {GetGameTextChar("LC_COMMON_Ok"), std::move(spend)},
                         .radioType = g_MessageBox_Radio_DiamondConfirm});
}

// Declines the open dialog as if the player had tapped the button that does so. Returns whether a
// dialog is open, even if no button could be pressed. For a dialog with one button, that button's
// action runs.
bool MessageBox_Refuse() {
  const Message* open = MessageBox_GetMessage(state.m_openID);
  const Page page = open ? UI_GetPageLayerByName(kPages[open->Type]) : Page();
  if (!page) return false;
  std::string_view refuseButton = open->Type == MessageBoxType_One ? "Middle" : "Close";
  // The button without an action is the harmless one, and Left is preferred if both have none. If
  // both have actions, the name stays empty and nothing is pressed.
  if (open->Type == MessageBoxType_Two || open->Type == MessageBoxType_TwoRadio)
    refuseButton = !open->left.operation ? "Left" : !open->right.operation ? "Right" : "";
  const Node button = refuseButton.empty() ? Node() : UI_Find(page, refuseButton);
  // Does nothing if the dialog has just appeared, or if each button changes something.
  if (button.isTouchEnabled()) MessageBox_CallBack(button);
  return true;
}

// The front is the oldest message, which may be the one that is already open.
int MessageBox_GetNextMessageID() { return g_MessageBox_Messages.empty() ? 0 : g_MessageBox_Messages.front().ID; }
void MessageBox_EnableModalMessage() { state.m_nextIsModal = true; }
void MessageBox_ClearOpenedMessageData() { MessageBox_DelMessage(state.m_openID); }
void MessageBox_ClearMessageBoxData() {
  // The queue stays empty until the pages are closed. If closing one leads to
  // MessageBox_PageClosed, ShowNext finds nothing to open in the middle of the cleanup.
  std::vector<Message> lasting = std::exchange(g_MessageBox_Messages, {});
  std::erase_if(lasting, [](const Message& message) { return !message.Lasting; });
  state.m_openID = 0;
  for (const char* page : {kPage, kItemPage, kCostPage, kRadioPage}) UI_ClosePageLayerByName(page);
  g_MessageBox_Messages = std::move(lasting);
  // Opens the first lasting message again, even if its page was among those just closed.
  ShowNext();
}

// Starts with an empty queue. lastID and switchedOff are left alone, so IDs keep rising and the
// player's choices remain.
MODULE(UISystem, MessageBox) {
  g_MessageBox_Messages.clear();
  state = {};
}
