#include "terminal/Reading.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "UISystem/Attention.h"
#include "UISystem/Icon.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Particle.h"
#include "host/Screen.h"
#include "host/UIManager.h"
#include "terminal/Pictures.h"

namespace terminal {
namespace {
using zgame::Node;
using zgame::WidgetKind;

constexpr int kBarCells = 8;
constexpr int kHardlySeen = 30, kPale = 200;  // opacity, of 255

bool IsSeen(const Node& node) { return node.isVisible() && node.getOpacity() > kHardlySeen; }

// Returns the text of the widget itself, without its children.
std::string OwnText(const Node& node) {
  switch (node.getKind()) {
    case WidgetKind::Text:
    case WidgetKind::TextBMFont:
    case WidgetKind::TextAtlas: return zgame::Text(node).getString();
    case WidgetKind::Button: return zgame::Button(node).getTitleText();
    case WidgetKind::RichText: return zgame::RichText(node).getString();
    default: return "";
  }
}

// Splits a control's name into words: "TimeLeft" becomes "Time left", "Chest2" becomes "Chest 2".
std::string AsWords(std::string_view name) {
  const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
  std::string words;
  for (const char letter : name) {
    const bool capital = std::isupper(static_cast<unsigned char>(letter));
    if (!words.empty() && (capital || (isDigit(letter) && !isDigit(words.back())))) words += ' ';
    words += letter == '_' ? ' ' : static_cast<char>(words.empty() ? std::toupper(letter) : std::tolower(letter));
  }
  return words;
}
// Returns the name of a control in words. Replaces names that players wouldn't understand.
std::string ControlName(const Node& node) {
  constexpr std::pair<std::string_view, const char*> kOthers[] = {{"Slider", "Amount"},
                                                                  {"Field", "Count"},
                                                                  {"Part", "Percent"},
                                                                  {"Pieces", "Fragments"},
                                                                  {"OwnPieces", "Own fragments"},
                                                                  {"CommonPoints", "Everybody's points"},
                                                                  {"CapNow", "Limit now"},
                                                                  {"CapNext", "Limit next"},
                                                                  {"WithVip", "With VIP"},
                                                                  {"FreeMarches", "- free marches:"},
                                                                  {"Ok", "OK"}};
  for (const auto& [name, words] : kOthers)
    if (node.getName() == name) return words;
  return AsWords(node.getName());
}

// Returns whether a text in the node begins with the name. A text that continues with a comma names something else.
bool ContainsText(const Node& node, const std::string& name) {
  const std::string text = OwnText(node);
  const size_t begin = text.starts_with('(') ? 1 : 0;
  return (text.compare(begin, name.size(), name) == 0 && !text.substr(begin + name.size()).starts_with(',')) ||
         std::ranges::any_of(node.getChildren(), [&](const Node& child) { return ContainsText(child, name); });
}
bool IsNamedBeside(const std::string& name, const Node& picture) { return ContainsText(picture.getParent(), name); }

// Returns the words for an image that says what the number beside it counts, or "" for any other image.
std::string CountedThing(const Node& image) {
  const auto [words, where] = WordsOf(zgame::ImageView(image).getTexture());
  const auto isAmount = [](const Node& beside) {
    const std::string text = Util_Trim(OwnText(beside));
    return beside.isVisible() && !text.empty() && std::isdigit(static_cast<unsigned char>(text[0]));
  };
  return where == "amount" && std::ranges::any_of(image.getParent().getChildren(), isAmount) ? words : "";
}

// Returns the words for an image, or "" if it needs none, for example because the same words are beside it.
std::string TextOfImage(const Node& image) {
  const auto [words, where] = WordsOf(zgame::ImageView(image).getTexture());
  if (where == "amount") return CountedThing(image);
  if (where == "always") return words;
  return where == "icon" || image.getParent().getTag() == kItemIcon || IsNamedBeside(words, image) ? "" : words;
}

// Returns the words for the picture on a button: "Do tasks" for "ui_button_Bubble_DoTasks.png".
std::string TextOfButtonPicture(const Node& button) {
  if (button.getChildByTag(kItemIcon) || button.getName() == "Icon")
    return "?";  // the item's name is beside it, and a tap explains the item
  for (const Node& child : button.getChildren())
    if (const auto [words, where] = WordsOf(zgame::ImageView(child).getTexture()); !words.empty() && where != "amount")
      return words;
  std::string_view file = zgame::Button(button).getTexture();
  if (const std::string words = WordsOf(file).text; !words.empty()) return words;
  if (!file.starts_with("ui_button_")) return "";
  for (const std::string_view start : {"ui_button_", "Bubble_"})
    if (file.starts_with(start)) file.remove_prefix(start.size());
  return AsWords(file.substr(0, file.find('.')));
}

// Returns the color of an icon's frame if the same icon is beside it in another color, as before and after an upgrade.
std::string FrameColor(const Node& icon) {
  constexpr std::string_view kFrame = "ui_icon_BG_";
  const auto textureOf = [](const Node& image) { return zgame::ImageView(image).getTexture(); };
  const std::string frame = textureOf(icon.getParent());
  const auto differs = [&](const Node& other) {
    return textureOf(other).starts_with(kFrame) && textureOf(other) != frame &&
           textureOf(other.getChildByTag(kItemIcon)) == textureOf(icon);
  };
  if (!frame.starts_with(kFrame) || std::ranges::none_of(icon.getParent().getParent().getChildren(), differs)) return "";
  return " (" + frame.substr(kFrame.size(), frame.find('.') - kFrame.size()) + ")";
}

// Returns the words for the icon of an item: "Food" for "icon_Food_1.png".
std::string TextOfIcon(const Node& icon) {
  const bool framed = zgame::ImageView(icon).getTexture().starts_with("ui_icon_BG") && icon.getChildrenCount();
  const std::string& file = zgame::ImageView(framed ? icon.getChildren().front() : icon).getTexture();
  std::string words = WordsOf(file).text;
  if (words.empty()) {
    const size_t begin = file.find('_') + 1;
    words = file.substr(begin, file.find_first_of("_.", begin) - begin);
    if (words == "corner") return "";  // an ornament
  }
  return IsNamedBeside(words, icon.getParent()) ? "" : words + FrameColor(icon);
}

// Returns whether a text has moved out of its opening. Of the digits on a reel, for example, only one can be seen.
bool IsPastOpening(const Node& text) {
  const std::vector<Node> strip = text.getParent().getChildren();
  const auto isAlike = [&](const Node& other) { return other.getName() == text.getName(); };
  if (text.getName().empty() || strip.size() < 2 || !std::ranges::all_of(strip, isAlike)) return false;
  const Node opening = text.getParent().getParent();
  const double middle = text.convertToWorldSpace({0, text.getContentSize().height / 2}).y;
  const double bottom = opening.convertToWorldSpace({0, 0}).y;
  return middle < bottom || middle > bottom + opening.getContentSize().height;
}

std::string ProgressBar(double percent) {
  const int full = std::clamp(static_cast<int>(percent * kBarCells / 100 + 0.5), 0, kBarCells);
  return std::string(full, '#') + std::string(kBarCells - full, '.');
}

// Returns whether there is a text beside the number, or a title near it.
bool IsExplained(const Node& number) {
  constexpr double kLine = 30, kTitle = 75;
  const auto explains = [&](const Node& beside) {
    return beside != number && beside.isVisible() && beside.getKind() == WidgetKind::Text && !OwnText(beside).empty() &&
           std::abs(beside.getPositionY() - number.getPositionY()) < (beside.getName() == "Title" ? kTitle : kLine);
  };
  return std::ranges::any_of(number.getParent().getChildren(), explains);
}

// "Powers" doesn't begin with the word "Power".
bool BeginsWithWord(const std::string& text, const std::string& word) {
  return text.starts_with(word) &&
         !(text.size() > word.size() && std::isalpha(static_cast<unsigned char>(text[word.size()])));
}

// Returns whether this is the icon of an item or resource, or contains one.
bool IsIcon(const Node& node) { return node.getTag() == kItemIcon || node.getChildByTag(kItemIcon); }

// Adds the name of its control to a number, unless something beside it explains the number. Of the countdowns, only those
// called "Time left" get their name.
std::string WithUnit(const Node& node, const std::string& text) {
  std::string name = ControlName(node);
  name.resize(name.find_last_not_of(" 0123456789") + 1);  // without the index of the control
  const bool time = zgame::TextBMFont(node).getRemainTime() > 0;
  const bool part = text.find('/') != std::string::npos && text.find_first_not_of("0123456789/") == std::string::npos;
  const bool bare =
      node.getKind() == WidgetKind::TextBMFont || text.find_first_not_of("0123456789,.KM") == std::string::npos;
  if (text.empty() || name.size() < 2 || name == "Name" || name == "Time" || name == "Value" || text.ends_with('%'))
    return text;
  if ((time && node.getName() != "TimeLeft") || !(bare || part) || ((time || part) && IsExplained(node))) return text;
  const std::string title = node.getName() + "Title";
  for (const Node& beside : node.getParent().getChildren())
    if (BeginsWithWord(OwnText(beside), name) || (beside.getName() == title && !OwnText(beside).empty()) ||
        (beside.isVisible() && (!CountedThing(beside).empty() || (name == "Amount" && IsIcon(beside)))))
      return text;
  return name + (name.ends_with('.') ? "" : " ") + text.substr(text.find_first_not_of(' '));
}

// Returns whether the image marks the selected one of several controls.
bool IsSelectionMark(const Node& sign) {
  std::string_view name = sign.getName();
  name = name.substr(0, name.find_last_not_of("0123456789") + 1);
  return sign.getKind() == WidgetKind::ImageView && IsSeen(sign) && !name.starts_with("Red") &&
         (name.ends_with("Mark") || name.ends_with("Chosen") || name == "Selected");
}

// Returns whether a button is selected: a selection mark is on it or right below it.
bool IsChosen(const Node& button) {
  constexpr double kNear = 8;
  if (button.getKind() != WidgetKind::Button || !IsSeen(button)) return false;
  const auto [width, height] = button.getContentSize();
  const auto [left, bottom] = button.convertToWorldSpace({0, 0});
  return std::ranges::any_of(button.getParent().getChildren(), [&](const Node& sign) {
    const zgame::Size size = sign.getContentSize();
    const auto [x, y] = sign.convertToWorldSpace({size.width / 2, size.height / 2});
    return IsSelectionMark(sign) && x > left && x < left + width && y > bottom - kNear && y < bottom + height;
  });
}
std::string SelectionMark(const Node& sign) {
  if (sign.getParent().getKind() == WidgetKind::Button) return kChosen;
  const bool tells = sign.getName() == "Mark" || sign.getName() == "Chosen";
  return tells && std::ranges::none_of(sign.getParent().getChildren(), IsChosen) ? kChosen : "";
}

// Returns the words for the widget itself, without its children.
std::string TextOf(const Node& node) {
  if (node.getTag() == kItemIcon) return TextOfIcon(node);
  switch (node.getKind()) {
    case WidgetKind::ImageView: return IsSelectionMark(node) ? SelectionMark(node) : TextOfImage(node);
    case WidgetKind::LoadingBar: return ProgressBar(zgame::LoadingBar(node).getPercent());
    case WidgetKind::Text:
    case WidgetKind::TextBMFont: return IsPastOpening(node) ? "" : WithUnit(node, OwnText(node));
    case WidgetKind::ProgressTimer: {
      const int percent = static_cast<int>(zgame::ProgressTimer(node).getPercentage());
      return percent > 0 && percent < 100 ? std::to_string(percent) + "%" : "";
    }
    default: return OwnText(node);
  }
}

// Returns the caption of a control: all texts on it, with "for" before a price.
std::string Caption(const Node& node) {
  if (!IsSeen(node)) return "";
  std::string caption = TextOf(node);
  for (const Node& child : node.getChildren()) {
    const std::string more = Caption(child);
    if (more.empty()) continue;
    const bool isPrice = child.getKind() == WidgetKind::ImageView && more == CountedThing(child);
    caption += (caption.empty() ? "" : isPrice ? " for " : " ") + more;
  }
  return caption;
}
// Returns the stars on a control, such as a stage of the campaign, or that it is closed.
std::string StageMarks(const Node& control) {
  std::string stars;
  for (const Node& child : control.getChildren()) {
    if (!IsSeen(child) || child.getKind() != WidgetKind::ImageView) continue;
    if (child.getName() == "Lock") return " closed";
    if (child.getName().starts_with("Star") && !child.IsGray()) stars += '*';
  }
  return stars.empty() ? "" : " " + stars;
}
std::string Label(const Node& control) {
  const std::string caption = Caption(control), timeLeft = "Time left ";
  const std::string time = caption.substr(caption.starts_with(timeLeft) ? timeLeft.size() : 0);
  if (time.find(':') != std::string::npos && time.find_first_not_of("0123456789d: ") == std::string::npos)
    return ControlName(control) + " " + time;  // the caption is only a countdown
  if (!caption.empty() && caption != kChosen) return caption;
  const std::string sign = TextOfButtonPicture(control),
                    label = sign.empty() ? ControlName(control) + StageMarks(control) : sign;
  return caption.empty() ? label : label + " " + caption;
}

// Returns whether the control glows because something can be claimed.
bool GlowsToClaim(const Node& holder) {
  return std::ranges::any_of(holder.getChildren(), [](const Node& effect) {
    const std::string name = zgame::Particle(effect).GetName();
    return effect.isVisible() &&
           std::ranges::any_of(
               std::initializer_list<const char*>{"UI_GoldenAge_glow", "UI_God_Recommend_Chest", "UI_current_sign"},
               [&](const char* glow) { return name.starts_with(glow); });
  });
}

// Returns whether this is a red dot or an upward arrow, or glows because something can be claimed.
bool IsNews(const Node& node) {
  if (!node.isVisible()) return false;
  if (node.getKind() != WidgetKind::ImageView) return GlowsToClaim(node);
  return node.getName().starts_with("Red") || zgame::ImageView(node).getTexture() == "icon_up2.png";
}

Look LookOf(const Node& node) {
  const std::string plate = zgame::ImageView(node.getParent()).getTexture();
  if (plate.find("_red") != std::string::npos) return Look::Missing;
  if (plate.find("_green") != std::string::npos) return Look::Good;
  const auto [red, green, blue] = node.getColor();
  if (node.IsGray() || !node.isEnabled() || node.getOpacity() < kPale) return Look::Faint;
  if (red > green + 80 && red > blue + 80) return Look::Missing;
  if (green > red + 80 && green > blue + 80) return Look::Good;
  return Look::Plain;
}

bool IsScrolling(const Node& node) {
  const WidgetKind kind = node.getKind();
  return kind == WidgetKind::ListView || kind == WidgetKind::PageView || kind == WidgetKind::ScrollView;
}

// Returns whether a ring or finger is on the control. Guides show them, and some pages highlight a button with a ring.
bool IsMeant(const Node& control) {
  constexpr double kNear = 25;  // the finger points a little above objects on the map
  if (control.getChildByTag(kFocusRing).isVisible()) return true;
  const zgame::Page hint = zgame::CUIManger::GetInstance().GetPageLayerByName("UI/ui_guide_Focus");
  if (!hint.isShown()) return false;
  const auto [width, height] = control.getContentSize();
  const zgame::Point middle = control.convertToWorldSpace({width / 2, height / 2}),
                     finger = hint.getChildByName("Finger").getWorldPosition();
  return std::abs(middle.x - finger.x) < kNear && std::abs(middle.y - finger.y) < kNear;
}
void MakeTouchable(Piece& piece, const Node& control, Look look = Look::Touch) {
  piece.control = control;
  piece.isMeant = IsMeant(control);
  piece.look = piece.isMeant ? Look::New : look;
}

void ReadControl(const Node& node, Row& row) {
  const std::string label = Label(node);
  const auto add = [&](const std::string& text) {
    const Look look = LookOf(node);
    MakeTouchable(row.emplace_back(Piece{text}), node, look == Look::Plain ? Look::Touch : look);
  };
  switch (node.getKind()) {
    case WidgetKind::EditBox: {
      const zgame::EditBox box(node);
      return add(ControlName(node) + ": " + (box.getString().empty() ? box.getPlaceHolder() : box.getString()) + "____");
    }
    case WidgetKind::CheckBox: return add((zgame::CheckBox(node).isSelected() ? kChosen : kNotChosen) + (" " + label));
    case WidgetKind::Slider: {
      const zgame::Slider slider(node);
      return add(ControlName(node) + ": " + std::to_string(slider.getPercent()) + " of " +
                 std::to_string(slider.getMaxPercent()));
    }
    default: add(IsChosen(node) ? label + " " + kChosen : label);
  }
}

// Reads a rich text. A sentence that has several colors becomes one text. A link or emoji becomes a text of its own.
void ReadRichText(const zgame::RichText& text, Row& row) {
  bool goesOn = false;
  for (const zgame::RichTextElement& element : text.getElements()) {
    if (const std::string emoji = WordsOf(element.image).text; !emoji.empty()) row.push_back({emoji});
    if (element.text.empty()) continue;
    const bool plain = element.link.empty();
    if (plain && goesOn) row.back().text += element.text;
    else if (plain) row.push_back({element.text, LookOf(text)});
    else row.push_back({element.text, Look::Touch, text, element.text});
    goesOn = plain;
  }
}

// A button "Detail" without a caption can cover a whole row. Then the player taps the name in this row or, if it has none,
// the words for its picture.
void TouchByName(const Node& node, Row& row, size_t begin) {
  const auto isDetail = [&](const Piece& piece) {
    return piece.control.getName() == "Detail" && piece.control.getParent() == node && Caption(piece.control).empty();
  };
  const auto cover = std::find_if(row.begin() + begin, row.end(), isDetail);
  if (cover == row.end()) return;
  Row name = ReadRow(node.getChildByName("Name"));
  if (name.empty()) name = ReadRow(node.getChildByName("Picture"));
  if (name.empty()) return;
  const auto called = std::find_if(row.begin() + begin, row.end(),
                                   [&](const Piece& piece) { return !piece.control && piece.text == name.front().text; });
  if (called == row.end()) return;
  MakeTouchable(*called, cover->control);
  row.erase(cover);
}

void ReadInto(const Node& node, Row& row) {
  if (!IsSeen(node)) return;
  const WidgetKind kind = node.getKind();
  const size_t before = row.size();
  if (kind == WidgetKind::RichText) return ReadRichText(zgame::RichText(node), row);
  if (IsControl(node) && !HoldsControls(node) && (kind != WidgetKind::Layout || !Caption(node).empty())) {
    ReadControl(node, row);
  } else {
    if (const std::string text = TextOf(node); !text.empty())
      row.push_back({.text = text, .look = LookOf(node), .seconds = zgame::TextBMFont(node).getRemainTime()});
    for (const Node& child : node.getChildren()) ReadInto(child, row);
    // A row that can be tapped itself is tapped at its first text that belongs to no other control.
    const auto free = std::find_if(row.begin() + before, row.end(), [](const Piece& piece) { return !piece.control; });
    if (IsControl(node) && zgame::Screen_Answers(node) && free != row.end()) MakeTouchable(*free, node);
    TouchByName(node, row, before);
  }
  const std::vector<Node> children = node.getChildren();
  if (row.size() > before && std::any_of(children.begin(), children.end(), IsNews)) row[before].look = Look::New;
}

// Returns whether this is one of several equal cells side by side, such as the slots of a hero's equipment.
bool IsTile(const Node& node) {
  if (node.getKind() != WidgetKind::Layout) return false;
  const auto [width, height] = node.getContentSize();
  // A wide cell is a page that slides away for the next one.
  if (width > zgame::Screen_GetVisibleSize().width / 2) return false;
  return std::ranges::any_of(node.getParent().getChildren(), [&](const Node& beside) {
    const auto [otherWidth, otherHeight] = beside.getContentSize();
    return beside.isVisible() && beside.getKind() == WidgetKind::Layout && otherWidth == width && otherHeight == height &&
           beside.getPositionY() == node.getPositionY() && std::abs(beside.getPositionX() - node.getPositionX()) >= width;
  });
}

bool HoldsList(const Node& node) {
  return node.isVisible() && (IsScrolling(node) || std::ranges::any_of(node.getChildren(), HoldsList));
}

// Reads a line of a list. If it has cells with many texts, such as the rounds of a battle, each cell becomes a row.
std::vector<Row> ReadLine(const Node& line) {
  constexpr size_t kMuch = 4;
  std::vector<Row> rows;
  const std::vector<Node> cells = line.getChildren();
  if (!IsControl(line) && std::ranges::all_of(cells, [](const Node& cell) { return !cell.isVisible() || IsTile(cell); }))
    for (const Node& cell : cells) rows.push_back(ReadRow(cell));
  if (std::ranges::none_of(rows, [](const Row& row) { return row.size() >= kMuch; })) rows = {ReadRow(line)};
  std::erase_if(rows, [](const Row& row) { return row.empty(); });
  return rows;
}

// Returns whether this is a button as large as the screen, such as one that the player taps to continue.
bool LiesBehindAll(const Node& node) {
  const auto [width, height] = node.getContentSize();
  const zgame::Size screen = zgame::Screen_GetVisibleSize();
  return node.getKind() == WidgetKind::Button && width >= screen.width && height >= screen.height;
}

// Reads a page from its first control to its last. Controls side by side become one row.
class PageReader {
 public:
  std::vector<Section> Read(const Node& page) {
    m_sections.emplace_back();
    Walk(page);
    std::erase_if(m_sections, [](const Section& section) { return section.rows.empty(); });
    return std::move(m_sections);
  }

 private:
  void Walk(const Node& node) {
    if (!IsSeen(node)) return;
    const bool list = IsScrolling(node) && node.getKind() != WidgetKind::PageView;
    const bool flat = zgame::ScrollView(node).getDirection() == zgame::ScrollDirection::Horizontal;
    if (list && !flat) return WalkList(node);
    const bool whole =
        list || node.getKind() == WidgetKind::RichText || (IsControl(node) && !HoldsControls(node)) || IsTile(node);
    if (!whole) {
      if (const std::string text = TextOf(node); !text.empty()) Add({{text, LookOf(node)}}, node);
      const std::vector<Node> children = node.getChildren();
      for (const Node& child : children)
        if (!LiesBehindAll(child)) Walk(child);
      for (const Node& child : children)
        if (LiesBehindAll(child)) Walk(child);
      return;
    }
    Row row;
    ReadInto(node, row);
    // Gets a row of its own, such as one side of a battle.
    const bool isLong = (!list && HoldsList(node)) || LiesBehindAll(node);
    if (isLong) m_lineHeight = 0;
    Add(std::move(row), node);
    if (isLong) m_lineHeight = 0;
  }

  void WalkList(const Node& node) {
    const bool scrolls = zgame::ScrollView(node).getDirection() != zgame::ScrollDirection::None;
    Section list{scrolls ? zgame::ScrollView(node) : zgame::ScrollView()};
    if (node.getKind() == WidgetKind::ScrollView) {
      for (const Node& child : node.getChildren())
        for (Section& section : PageReader().Read(child)) std::ranges::move(section.rows, std::back_inserter(list.rows));
    } else {
      for (const Node& child : node.getChildren())
        for (Row& row : ReadLine(child)) list.rows.push_back(std::move(row));
    }
    m_sections.push_back(std::move(list));
    m_sections.emplace_back();
    m_lineHeight = 0;
  }

  void Add(Row row, const Node& node) {
    if (row.empty()) return;
    const auto [width, height] = node.getContentSize();
    const auto [left, middle] = node.convertToWorldSpace({0, height / 2});
    const bool beside = std::abs(middle - m_line) < std::min(height, m_lineHeight) / 2;
    std::vector<Row>& rows = m_sections.back().rows;
    if (!beside || rows.empty()) {
      rows.emplace_back();
      m_line = middle;
      m_lineHeight = height;
      m_lefts.clear();
    }
    const auto after = std::ranges::upper_bound(m_lefts, left) - m_lefts.begin();
    m_lefts.insert(m_lefts.begin() + after, row.size(), left);
    rows.back().insert(rows.back().begin() + after, row.begin(), row.end());
  }

  std::vector<Section> m_sections;
  // The current row on the phone's screen: its middle, its height, and the left edges of its texts
  double m_line = 0, m_lineHeight = 0;
  std::vector<double> m_lefts;
};
}  // namespace

// Widgets that let touches through, like the finger of a guide, are no controls.
bool IsControl(const Node& node) { return node.isTouchEnabled() && node.isSwallowTouches() && !IsScrolling(node); }

// A control inside another one is a control of its own, and its texts don't belong to the outer one. The buttons of a dialog
// count even before they accept touches.
bool HoldsControls(const Node& node) {
  for (const Node& child : node.getChildren()) {
    const bool button = child.getKind() == WidgetKind::Button && child.isSwallowTouches();
    if (child.isVisible() && (button || IsControl(child) || HoldsControls(child))) return true;
  }
  return false;
}

Row ReadRow(const Node& node) {
  Row row;
  ReadInto(node, row);
  return row;
}

std::vector<Section> ReadPage(const Node& page) { return PageReader().Read(page); }

std::string WithoutTick(std::string text) {
  const std::string last = std::string(" ") + kChosen;
  if (text.ends_with(last)) text.resize(text.size() - last.size());
  for (const std::string& first : {std::string(kChosen) + " ", std::string(kNotChosen) + " "})
    if (text.starts_with(first)) text.erase(0, first.size());
  return text;
}

std::string Join(const Row& row) {
  std::string text;
  for (const Piece& piece : row) text += (text.empty() ? "" : " ") + piece.text;
  return text;
}

std::string WithoutHours(const std::string& time) {
  return time.size() > 5 && time.starts_with("00:") ? time.substr(3) : time;
}

std::string MarkOf(const Piece& piece) { return piece.isMeant ? kMeant : ""; }

void Write(const Row& row, Flow& flow) {
  for (const Piece& piece : row) {
    const std::string number = piece.number ? "[" + std::to_string(piece.number) + "]" : "";
    const char* news = piece.look == Look::New && !piece.isMeant ? "!" : "";
    flow.write(MarkOf(piece) + number + piece.text + news, piece.control && !piece.number ? Look::Faint : piece.look,
               piece.number);
  }
}

}  // namespace terminal
