#include "UISystem/RichTexts.h"

#include "host/ZGUtils.h"

// Every mark needs a slash, or an opening brace behind a word in capitals. The slash gives way to its twin, which is none to
// the engine; an invisible blank parts the brace from the word.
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

RichText UI_ShowRichText(const Node& area, std::string_view text, TextStyle style) {
  Node place = area;
  place.removeAllChildren();
  Text(place).setString("");
  const Size size = area.getContentSize();
  RichText rich = RichText::create();
  rich.ignoreContentAdaptWithSize(false);
  rich.setContentSize(size);  // the text wraps there
  rich.pushBackElement({.text = std::string(text), .color = style.color, .size = style.size});
  const Size laidOut = rich.GetTextRealSize();
  rich.setContentSize(size.width, laidOut.height);
  const bool fromRight = zgame::CZGUtils::IsAracbicVersion();
  rich.setAnchorPoint(fromRight ? 1 : 0, 0.5);
  rich.setPosition((size.width + (fromRight ? laidOut.width : -laidOut.width)) / 2, size.height / 2);
  place.addChild(rich);
  return rich;
}

RichText UI_FillWithRichText(Text place, const std::vector<zgame::RichTextElement>& runs) {
  place.setString("");
  place.removeAllChildren();
  const double width = place.getContentSize().width;
  RichText rich = RichText::create();
  rich.ignoreContentAdaptWithSize(false);
  rich.setTouchEnabled(false);
  rich.setContentSize(width, 0);
  for (const zgame::RichTextElement& run : runs) rich.pushBackElement(run);
  const Size laidOut = rich.GetTextRealSize();
  rich.setContentSize(width, laidOut.height);
  rich.setAnchorPoint(0, 0);
  rich.setPosition(zgame::CZGUtils::IsAracbicVersion() ? laidOut.width - width : 0, 0);
  place.addChild(rich);
  return rich;
}
