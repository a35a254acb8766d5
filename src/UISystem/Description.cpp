/*
 * Shows a text as the only item of a scrolling list, and sizes that item to the height of the
 * text. The help button looks up its two text keys at each touch and opens the same page.
 */
#include "UISystem/Description.h"

#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"

namespace {
constexpr char kPage[] = "UI/simple_info";
constexpr Color kColor{61, 47, 36};
constexpr double kMargin = 10;
}  // namespace

void Util_ShowDescription(std::string_view title, std::string_view text, int kind) {
  if (title.empty() || text.empty()) return;
  const Page page = UI_OpenPage(kPage);
  Write(page, "Title", title);
  ListView list = UI_GetListView(page, "Text");
  // Drops what the list held, so the page never shows two texts.
  list.removeAllItems();
  Text body = UI_GetCloneText(UI_GetText(page, "Body"));
  body.setVisible(true);
  list.pushBackCustomItem(body);
  if (kind == 0) {
    body.setString(text);
    // Only the height follows the text: 300 becomes 310, and the width stays that of the layout.
    body.setContentSize(body.getContentSize().width, body.GetTextRealSize().height + kMargin);
    return;
  }
  const RichText rich = UI_ShowRichText(body, text, {.color = kColor, .size = 18, .stands = Stands::Bottom});
  body.setContentSize(body.getContentSize().width, rich.getContentSize().height + kMargin);
}

void UI_HelpOnTouch(const Node& parent, Control button, std::string_view titleKey, std::string_view textKey) {
  // Copies the keys, because the views may point to text that is gone by the time of the touch.
  OnTouch(parent, button, [title = std::string(titleKey), text = std::string(textKey)] {
    Util_ShowDescription(GetGameTextChar(title), GetGameTextChar(text));
  });
}
