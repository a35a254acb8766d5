#pragma once
#include <string>

#include "host/Action.h"

// The dialog that offers three choices after a lost connection.
struct DialogChoice {
  std::string caption;
  Action operation;
};
// Shows a dialog with two buttons and an underlined link. It isn't part of the queue in MessageBox.h. It stays open until a
// callback closes the page "UI/ui_messageBoxHyperlink". No spinner appears while it is open.
void CommUIFunc_CreateHyperLinkMessageBox(const std::string& title, const std::string& text, const DialogChoice& left,
                                          const DialogChoice& right, const DialogChoice& link);
