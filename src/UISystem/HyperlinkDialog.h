#pragma once
#include <string>

#include "host/Action.h"

struct DialogChoice {
  std::string caption;
  Action operation;
};
// A dialog of its own, outside the queue of the others: two buttons and an underlined link. It stays until an operation
// closes the page "UI/ui_messageBoxHyperlink"; meanwhile no waiting indicator shows.
void CommUIFunc_CreateHyperLinkMessageBox(const std::string& title, const std::string& text, const DialogChoice& left,
                                          const DialogChoice& right, const DialogChoice& link);
