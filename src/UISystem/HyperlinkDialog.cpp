#include "UISystem/HyperlinkDialog.h"

#include "UISystem/UIManager.h"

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
  UI_GetText(page, kTitle).setString(title);
  UI_GetText(page, kText).setString(text);
  const Node buttons = UI_GetNode(page, kButtons);
  UI_GetText(buttons, kLeftCaption).setString(left.caption);
  UI_GetButton(buttons, kLeft).addTouchEventListener(left.operation);
  UI_GetText(buttons, kRightCaption).setString(right.caption);
  UI_GetButton(buttons, kRight).addTouchEventListener(right.operation);
  Text linkText = UI_Find<Text>(page, kLinkText);
  Button linkButton = UI_Find<Button>(page, kLink);
  if (!linkText || !linkButton || !UI_Find(page, kUnderline)) return;  // a layout without the link
  linkText.setString(link.caption);
  linkButton.addTouchEventListener(link.operation);
}
