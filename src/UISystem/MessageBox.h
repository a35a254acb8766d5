#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "host/Action.h"

// Dialogs wait in a queue and show one at a time, also those that the callback of another dialog opens. Their texts are rich
// texts: pass everything that players write through PlainText (UISystem/RichTexts.h).

// Asks a question. The player cancels, or `yes` runs. The title and the button's caption are text keys.
//   MessageBox_Ask(GetGameTextChar("LC_MAP_Mark_DeleteNotice"), "LC_COMMON_Warning", "LC_COMMON_Ok", Delete);
void MessageBox_Ask(std::string text, std::string_view titleKey, std::string_view captionKey, Action yes,
                    bool isGreen = false);

void MessageBox_CreateOne(std::string text, std::string title, std::string caption, Action operation = {});
void MessageBox_CreateTwo(std::string text, std::string title, std::string leftCaption, Action left,
                          std::string rightCaption, Action right, bool rightIsGreen = false);
// Shows a message that the player must see. A modal dialog doesn't drop it, and it returns after a change of scene.
void MessageBox_CreateLasting(std::string text, std::string_view titleKey, std::string_view captionKey, Action operation);

// Dialogs with an additional line below the text, which the player can tap.
enum : int {
  MSG_SEP_TYPE_HELPSHIFT = 1,  // opens the support desk
  MSG_SEP_TYPE_INVALID_MARCH,  // recalls marches that got lost
};
void MessageBox_CreateOneWithType(int line, std::string text, std::string title, std::string caption, Action operation = {});
void MessageBox_CreateTwoWithType(int line, std::string text, std::string title, std::string leftCaption, Action left,
                                  std::string rightCaption, Action right, bool rightIsGreen = false);

// Offers to use an item, or to buy it if the player has none. `confirm` runs in both cases. The captions are text keys.
void MessageBoxItem_Create(int itemId, Action confirm, std::string useKey = "LC_COMMON_Use",
                           std::string buyKey = "LC_COMMON_Get_Use");
// Asks the player to pay an amount of a resource, which the button shows. Type 0 keeps the icon of the layout.
void MessageBoxCost_Create(std::string text, std::string title, std::string caption, Action pay, int64_t amount,
                           int resourceType = 0);

// Asks a question that the player can switch off until the game is closed. `kind` identifies the question. The caller checks
// MessageBox_IsNeedConfirm first.
constexpr int g_MessageBox_Radio_DiamondConfirm = 1;
void MessageBox_CreateTwoRadioButton(std::string text, std::string title, std::string leftCaption, Action left,
                                     std::string rightCaption, Action right, int kind);
bool MessageBox_IsNeedConfirm(int kind);  // false if the player has switched the question off
// Asks before diamonds are spent. `spend` runs at once if the price is 0 or the player has switched the question off.
void MessageBox_CreateDiamondConfirm(int64_t diamonds, Action spend);

// For the back key: presses the only button, or one that changes nothing, if any. Returns false if no dialog is open.
bool MessageBox_Refuse();

int MessageBox_GetNextMessageID();  // the ID of the oldest dialog, open or waiting; 0 if there is none
// Makes the next dialog modal: until it is answered, new dialogs are dropped, except lasting ones.
void MessageBox_EnableModalMessage();
void MessageBox_ClearOpenedMessageData();  // forgets the open dialog; the caller closes its page
void MessageBox_ClearMessageBoxData();     // removes all dialogs except lasting ones
// Shows the next dialog after a page was closed. A dialog on that page counts as answered.
void MessageBox_PageClosed(std::string_view page);
