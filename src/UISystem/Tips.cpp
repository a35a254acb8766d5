/*
 * Shows two kinds of pop-ups, brief tips and a received item, on one page each. Before either page
 * opens, an earlier one of the same kind is closed, so they don't pile up. A tip closes through
 * the last step of its animation, whereas the item stays until the player touches one of two
 * buttons.
 */
#include "UISystem/Tips.h"

#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "host/Actions.h"

namespace {
constexpr char kTipPage[] = "UI/UI_Tips";

constexpr char kAwardPage[] = "UI/get_award";
}  // namespace

void TipsManager_ShowTips(std::string_view text, double seconds) {
  if (text.empty()) return;
  UI_ClosePageLayerByName(kTipPage);
  const Page page = UI_CreatePageLayerByFileName(kTipPage, EUIOpenAction_None, enZorderMsgBox);
  Layout tip = UI_GetCloneLayout(UI_GetLayout(page, "Tip"));
  // The animation below is what closes the page, so without a tip to animate the page must be
  // closed here.
  if (!tip) return UI_ClosePageLayerByName(kTipPage);
  Node container = UI_GetNode(page, "Container");
  const Size size = container.getContentSize();
  tip.setAnchorPoint(0.5, 0.5);
  tip.setPosition(size.width / 2, size.height / 2);
  // The tip starts with full height but no width and unfolds sideways in 0.2 seconds. With the
  // default of 1.5 seconds it closes after about 1.7.
  tip.setScale(0, 1);
  UI_ShowRichText(UI_GetText(tip, "Text"), text, {.color = {208, 201, 182}, .size = 22});
  container.addChild(tip);
  using namespace zgame;
  tip.runAction(
      Sequence({EaseBackOut(ScaleTo(0.2, 1)), DelayTime(seconds), CallFunc([] { UI_ClosePageLayerByName(kTipPage); })}));
}

void Tip(std::string_view textKey, const std::vector<TextValue>& values) {
  const std::string text = GetGameTextChar(textKey);
  // A text without values skips the replacement and appears exactly as in the text table.
  TipsManager_ShowTips(values.empty() ? text : GameTextStringReplaceTab(text, values));
}

void UIGetAward_CloseWidnow() { UI_ClosePageLayerByName(kAwardPage); }

void UIGetAward_ShowAwardItem(const ItemList& items, std::string_view reasonKey) {
  if (items.empty()) return;
  UIGetAward_CloseWidnow();
  const Page page = UI_CreatePageLayerByFileName(kAwardPage);
  for (Control hidden : {"RedMark", "RedMarkText"}) Show(page, hidden, false);
  const std::string reason = GetGameTextChar(reasonKey);
  Text title = UI_GetText(page, "Reason");
  title.setVisible(!reason.empty());
  title.setString(reason);

  UI_ShowItem(page, items.front(), {.icon = "Item", .name = "Name", .count = "Count", .tells = false});
  for (Control button : {"Back", "Get"}) UI_GetButton(page, button).addTouchBeganListener(UIGetAward_CloseWidnow);
  // A touch on this button closes the page and also reaches whatever lies below.
  UI_GetButton(page, "Back").setSwallowTouches(false);
}
