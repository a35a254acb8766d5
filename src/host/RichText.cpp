#include "host/WidgetData.h"

namespace zgame {
namespace {
// Returns the width of a character, relative to the font size: ASCII characters are half as wide as high, others are square.
double CharacterWidth(unsigned char lead) { return lead < 0x80 ? 0.5 : 1; }
size_t CharacterLength(unsigned char lead) {
  if (lead < 0x80) return 1;
  if (lead < 0xE0) return 2;
  return lead < 0xF0 ? 3 : 4;
}

// Measures texts and images that are arranged in lines. Lines are wrapped at `wrapAt` if it is above 0.
class Lines {
 public:
  explicit Lines(double wrapAt) : m_wrapAt(wrapAt) {}

  void Add(std::string_view text, double size) {
    m_line.height = std::max(m_line.height, size);
    for (size_t at = 0; at < text.size(); at += CharacterLength(text[at])) {
      if (text[at] == '\n') {
        Break(size);
      } else {
        Add({CharacterWidth(text[at]) * size, size});
      }
    }
  }
  void Add(Size piece) {
    if (m_wrapAt > 0 && m_line.width > 0 && m_line.width + piece.width > m_wrapAt) Break(piece.height);
    m_line.width += piece.width;
    m_line.height = std::max(m_line.height, piece.height);
    m_all.width = std::max(m_all.width, m_line.width);
  }
  Size All() const { return {m_all.width, m_all.height + m_line.height}; }

 private:
  void Break(double height) {
    m_all.height += m_line.height;
    m_line = {0, height};
  }
  double m_wrapAt;
  Size m_line, m_all;
};

// Markup tags
constexpr size_t kLongestTag = 1000, kMostElements = 10000;
constexpr std::string_view kColor = "//[{", kImage = "ICON{", kLink = "HTML{";
const Color kPalette[] = {{255, 255, 255}, {255, 0, 0},   {0, 255, 0},   {0, 0, 255},     {255, 255, 0},
                          {255, 0, 255},   {0, 255, 255}, {255, 165, 0}, {255, 232, 127}, {128, 128, 128}};

// Splits a text into as many parts as `into` has elements. Returns false if there are fewer parts.
bool Split(std::string_view text, char separator, std::span<std::string> into) {
  for (size_t i = 0; i < into.size(); ++i) {
    const size_t end = i + 1 < into.size() ? text.find(separator) : text.size();
    if (end == std::string_view::npos) return false;
    into[i] = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return true;
}

class MarkupParser {
 public:
  MarkupParser(const RichTextElement& element, std::vector<RichTextElement>& into)
      : m_original(element), m_current(element), m_elements(into) {
    m_current.text.clear();
  }

  void Read(std::string_view text) {
    while (!text.empty()) {
      if (const size_t length = ReadTag(text)) {
        text.remove_prefix(length);
        continue;
      }
      m_current.text += text[0];
      text.remove_prefix(1);
    }
    Flush();
  }

 private:
  // Applies the markup tag at the start of the text and returns its length. Returns 0 if the text doesn't start with a tag.
  size_t ReadTag(std::string_view text) {
    if (text[0] != '/' && text[0] != 'I' && text[0] != 'H') return 0;
    const size_t close = text.substr(0, kLongestTag).find('}');
    if (text.starts_with(kColor) && text.substr(close == std::string_view::npos ? text.size() : close).starts_with("}]")) {
      std::string parts[3];
      if (!Split(text.substr(kColor.size(), close - kColor.size()), ',', parts)) return 0;
      Flush();
      m_current.color = {std::atoi(parts[0].c_str()), std::atoi(parts[1].c_str()), std::atoi(parts[2].c_str())};
      m_colored = true;
      return close + 2;
    }
    if (text.size() > 2 && text.starts_with("//") && text[2] >= '0' && text[2] <= '9') {
      Flush();
      m_current.color = kPalette[text[2] - '0'];
      m_colored = true;
      return 3;
    }
    if (m_colored && text[0] == '/') {
      Flush();
      m_current.color = m_original.color;
      m_colored = false;
      return 1;
    }
    if (close == std::string_view::npos) return 0;
    if (text.starts_with(kImage)) {
      std::string parts[3];
      if (!Split(text.substr(kImage.size(), close - kImage.size()), '#', parts)) return 0;
      Flush();
      RichTextElement image = m_current;
      image.image = parts[0];
      image.imageSize = {std::atof(parts[1].c_str()), std::atof(parts[2].c_str())};
      if (m_elements.size() < kMostElements) m_elements.push_back(std::move(image));
      return close + 1;
    }
    if (text.starts_with(kLink)) {
      Flush();
      m_current.link = text.substr(kLink.size(), close - kLink.size());
      return close + 1;
    }
    return 0;
  }
  // Adds the text that was read so far as an element. Beyond the maximum, adds it to the last element instead: a text from
  // the server must not use up all memory.
  void Flush() {
    if (m_current.text.empty()) return;
    if (m_elements.size() < kMostElements) {
      m_elements.push_back(m_current);
    } else {
      m_elements.back().text += m_current.text;
    }
    m_current.text.clear();
  }

  const RichTextElement& m_original;
  RichTextElement m_current;
  std::vector<RichTextElement>& m_elements;
  bool m_colored = false;
};
}  // namespace

Size Text::GetTextRealSize() const {
  const Widget* at = widget();
  if (!at) return {};
  Lines lines(at->m_size.width);
  lines.Add(at->m_text, at->m_fontSize);
  return lines.All();
}

void RichText::pushBackElement(const RichTextElement& element) const {
  if (!widget()) return;
  std::vector<RichTextElement>& elements = widget()->extras().m_elements;
  if (!element.image.empty()) {
    elements.push_back(element);
    return;
  }
  MarkupParser(element, elements).Read(element.text);
  if (widget()->extras().m_adapts) setContentSize(GetTextRealSize());
}
const std::vector<RichTextElement>& RichText::getElements() const { return ReadExtras(*this).m_elements; }
void RichText::removeAllElements() const {
  if (widget()) widget()->extras().m_elements.clear();
}
std::string RichText::getString() const {
  std::string text;
  for (const RichTextElement& element : getElements()) text += element.text;
  return text;
}
void RichText::addLinkListener(std::function<void(const std::string&)> touched) const {
  Set(*this, &WidgetExtras::m_link, std::move(touched));
}
void RichText::ignoreContentAdaptWithSize(bool adapt) const { Set(*this, &WidgetExtras::m_adapts, adapt); }
Size RichText::GetTextRealSize() const {
  const WidgetExtras& extras = ReadExtras(*this);
  Lines lines(extras.m_adapts ? 0 : Read(*this).m_size.width);
  for (const RichTextElement& element : extras.m_elements) {
    if (element.image.empty()) {
      lines.Add(element.text, element.size);
    } else {
      lines.Add(element.imageSize);
    }
  }
  return lines.All();
}

}  // namespace zgame
