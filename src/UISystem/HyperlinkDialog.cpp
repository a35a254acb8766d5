#include "UISystem/HyperlinkDialog.h"

#include "UISystem/UI.h"

namespace {
enum : int {
  kTitle = 431,
  kText = 125,
  kButtons = 1486,
  kLeft = 1489,
  kLeftCaption = 1490,
  kRight = 1487,
  kRightCaption = 1488,
  kLinkText = 1,
  kUnderline = 107,
  kLink = 126,
};
}

void CommUIFunc_CreateHyperLinkMessageBox(const std::string& title, const std::string& text, const DialogChoice& left,
                                          const DialogChoice& right, const DialogChoice& link) {
  // Neither the back key nor a change of scene closes it: without a choice the player would go on in a game that nobody
  // hears.
  const Page page = UI_CreatePageLayerByFileName("UI/ui_messageBoxHyperlink", EUIOpenAction_None, enZorderUI, true);
  Write(page, kTitle, title);
  Write(page, kText, text);
  const Node buttons = UI_GetNode(page, kButtons);
  Write(buttons, kLeftCaption, left.caption);
  OnTouch(buttons, kLeft, left.operation);
  Write(buttons, kRightCaption, right.caption);
  OnTouch(buttons, kRight, right.operation);
  Text linkText = UI_Find<Text>(page, kLinkText);
  Button linkButton = UI_Find<Button>(page, kLink);
  if (!linkText || !linkButton || !UI_Find(page, kUnderline)) return;  // a layout without the link
  linkText.setString(link.caption);
  linkButton.addTouchEventListener(link.operation);
}
