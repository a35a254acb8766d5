/*
 * Provides short forms for common steps on a control that is found by its parent and name. Say
 * looks up a text and hands it to Write, which puts it on a button or a text control.
 */
#include "UISystem/UI.h"

void Say(const Node& parent, Control control, std::string_view textKey, const std::vector<TextValue>& values) {
  const std::string text = GetGameTextChar(textKey);
  Write(parent, control, values.empty() ? text : GameTextStringReplaceTab(text, values));
}

void Write(const Node& parent, Control control, std::string_view text) {
  const Node node = UI_GetNode(parent, control);
  // A button keeps its caption as a title, so the kind decides which call sets it.
  if (node.getKind() == zgame::WidgetKind::Button) return Button(node).setTitleText(text);
  Text(node).setString(text);
}

void OnTouch(const Node& parent, Control control, zgame::NodeHandler touched) {
  UI_GetNode(parent, control).addTouchEventListener(std::move(touched));
}

void Show(const Node& parent, Control control, bool shown) { UI_GetNode(parent, control).setVisible(shown); }

void AddText(const Node& parent, Control list, Control row, std::string_view text) {
  constexpr double kMargin = 10;
  const Text copy = UI_GetCloneText(UI_GetText(parent, row));
  copy.setVisible(true);
  copy.setString(text);
  // The height follows the wrapped text: 44 becomes 54 with the margin, so neighboring rows don't
  // touch.
  copy.setContentSize(copy.getContentSize().width, copy.GetTextRealSize().height + kMargin);
  UI_GetListView(parent, list).pushBackCustomItem(copy);
}
