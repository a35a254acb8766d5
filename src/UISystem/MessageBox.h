#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "host/Action.h"

// Dialogs show one at a time, in the order in which they were asked for. One that a button's operation asks for follows
// the dialog of that button. Texts are rich: put a player's words into them with PlainText (UISystem/RichTexts.h).

// A question: the player cancels, or the operation runs. The title and the caption of its button are keys.
//   MessageBox_Ask(GetGameTextChar("LC_MAP_Mark_DeleteNotice"), "LC_COMMON_Warning", "LC_COMMON_Ok", Delete);
void MessageBox_Ask(std::string text, std::string_view titleKey, std::string_view captionKey, Action yes,
                    bool isGreen = false);

void MessageBox_CreateOne(std::string text, std::string title, std::string caption, Action operation = {});
void MessageBox_CreateTwo(std::string text, std::string title, std::string leftCaption, Action left,
                          std::string rightCaption, Action right, bool rightIsGreen = false);
// For what the player has to hear: it comes after any other dialog, and no change of scene closes it before it is answered.
void MessageBox_CreateLasting(std::string text, std::string_view titleKey, std::string_view captionKey, Action operation);

// The same with a line under the text that leads the player on.
enum : int {
  MSG_SEP_TYPE_HELPSHIFT = 1,  // to the help desk
  MSG_SEP_TYPE_INVALID_MARCH,  // calls back marches that went astray
};
void MessageBox_CreateOneWithType(int line, std::string text, std::string title, std::string caption, Action operation = {});
void MessageBox_CreateTwoWithType(int line, std::string text, std::string title, std::string leftCaption, Action left,
                                  std::string rightCaption, Action right, bool rightIsGreen = false);

// Offers to use an item, or to buy it when the player has none; either way the operation runs. The captions are keys.
void MessageBoxItem_Create(int itemId, Action confirm, std::string useKey = "LC_COMMON_Use",
                           std::string buyKey = "LC_COMMON_Get_Use");
// Asks for an amount of a resource, shown on the button.
void MessageBoxCost_Create(std::string text, std::string title, std::string caption, Action pay, int64_t amount,
                           int resourceType = 0);

// A question that the player may switch off until the game ends. The kind says which question it is.
constexpr int g_MessageBox_Radio_DiamondConfirm = 1;
void MessageBox_CreateTwoRadioButton(std::string text, std::string title, std::string leftCaption, Action left,
                                     std::string rightCaption, Action right, int kind);
bool MessageBox_IsNeedConfirm(int kind);  // false once he has
// Asks before diamonds are spent. Runs at once when nothing is to be paid or the player wants no more questions.
void MessageBox_CreateDiamondConfirm(int64_t diamonds, Action spend);

// For the back key: presses the button that does nothing, or the only one. False when no dialog is open.
bool MessageBox_Refuse();

int MessageBox_GetNextMessageID();                  // of the dialog asked for first, open or waiting; 0 when there is none
void MessageBox_EnableModalMessage();               // the next dialog lets no other queue up behind it until it is answered
void MessageBox_ClearOpenedMessageData();           // forgets the open dialog; whoever asks closes its page
void MessageBox_ClearMessageBoxData();              // drops every dialog, open or waiting, but lasting ones
void MessageBox_PageClosed(std::string_view page);  // the next dialog may show; one that stood on the page is settled
