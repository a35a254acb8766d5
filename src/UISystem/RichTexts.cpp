/*
 * Turns text into a rich text inside a control, and makes markup in foreign text show as plain
 * characters. The overload for a string wraps it in a single run and passes it to the overload for
 * runs, which does the layout. That one empties the control first, so a second call replaces the
 * first text.
 */
#include "UISystem/RichTexts.h"

#include "host/ZGUtils.h"

// Every markup tag needs a slash, or an opening brace after a capital letter. The slash is replaced by a similar character,
// and an invisible space separates the brace from the letter.
std::string PlainText(std::string_view text) {
  std::string plain;
  for (const char letter : text) {
    if (letter == '/') {
      plain += "\u2215";
    } else if (letter == '{' && !plain.empty() && std::isupper(static_cast<unsigned char>(plain.back()))) {
      plain += "\u200B{";
    } else {
      plain += letter;
    }
  }
  return plain;
}

RichText UI_ShowRichText(const Node& place, const std::vector<zgame::RichTextElement>& runs, Stands stands) {
  if (!place) return {};
  place.removeAllChildren();
  Text(place).setString("");
  const Size size = place.getContentSize();
  const RichText rich = RichText::create();
  rich.ignoreContentAdaptWithSize(false);
  rich.setContentSize(size);
  for (const zgame::RichTextElement& run : runs) rich.pushBackElement(run);
  // The height is known only now, after the runs have wrapped at the control's width.
  const Size laidOut = rich.GetTextRealSize();
  rich.setContentSize(size.width, laidOut.height);
  const bool fromRight = zgame::CZGUtils::IsAracbicVersion();
  if (stands == Stands::Middle) {
    rich.setAnchorPoint(fromRight ? 1 : 0, 0.5);
    // Both cases center the same block: with a width of 300 and a text of 100, the left edge is at
    // 100 or the right edge at 200.
    rich.setPosition((size.width + (fromRight ? laidOut.width : -laidOut.width)) / 2, size.height / 2);
  } else {
    const bool top = stands == Stands::Top;
    rich.setTouchEnabled(false);
    rich.setAnchorPoint(0, top ? 1 : 0);
    rich.setPosition(fromRight ? laidOut.width - size.width : 0, top ? size.height : 0);
  }
  place.addChild(rich);
  return rich;
}

RichText UI_ShowRichText(const Node& place, std::string_view text, TextStyle style) {
  return UI_ShowRichText(place, {{.text = std::string(text), .color = style.color, .size = style.size}}, style.stands);
}
