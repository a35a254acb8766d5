#include "UISystem/HyperlinkDialog.h"

#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/UI.h"

void CommUIFunc_CreateHyperLinkMessageBox(const std::string& title, const std::string& text, const DialogChoice& left,
                                          const DialogChoice& right, const DialogChoice& link) {
  // Neither the back key nor a change of scene closes the dialog. Otherwise, the player would continue without a connection
  // to the server.
  Page page = UI_CreatePageLayerByFileName("UI/ui_messageBoxHyperlink", EUIOpenAction_None, enZorderUI, true);
  page.addSubFlag(EUIWidgetFlag_NotCloseAnyWay);
  Write(page, "Title", title);
  Write(page, "Text", text);
  const Node buttons = UI_GetNode(page, "TwoButtons");
  Write(buttons, "LeftCaption", left.caption);
  OnTouch(buttons, "Left", left.operation);
  Write(buttons, "RightCaption", right.caption);
  OnTouch(buttons, "Right", right.operation);
  Text linkText = UI_Find<Text>(page, "LinkText");
  Button linkButton = UI_Find<Button>(page, "Link");
  if (!linkText || !linkButton || !UI_Find(page, "Underline")) return;  // the layout has no link
  linkText.setString(link.caption);
  linkButton.addTouchEventListener(link.operation);
}
