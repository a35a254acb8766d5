/*
 * Turns text files that describe a page into trees of widgets and keeps the results by name.
 * FindLayout reads a file at the first request through a Reader, which takes a line either as a
 * statement about the page or as a control whose indent decides its parent. A control stays open
 * until a line with the same or a smaller indent, or the end of the file. Only then are its copies
 * made, so that they include its children. Controls without a rectangle get their areas once their
 * siblings are known.
 */
#include "host/LayoutFile.h"

#include <charconv>
#include <fstream>

#include "host/Files.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/Screen.h"
#include "host/WidgetData.h"

namespace zgame {
namespace {
struct Layouts {
  std::string m_folder = zgame::GameFolder("/layouts");
  std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> m_files;  // null: the file doesn't exist
};
Kept<Layouts>& State() {
  static Kept<Layouts> state;
  return state;
}

const std::pair<std::string_view, WidgetKind> kKinds[] = {
    {"node", WidgetKind::Node},       {"layout", WidgetKind::Layout},       {"button", WidgetKind::Button},
    {"text", WidgetKind::Text},       {"bmfont", WidgetKind::TextBMFont},   {"atlas", WidgetKind::TextAtlas},
    {"image", WidgetKind::ImageView}, {"checkbox", WidgetKind::CheckBox},   {"slider", WidgetKind::Slider},
    {"bar", WidgetKind::LoadingBar},  {"edit", WidgetKind::EditBox},        {"scroll", WidgetKind::ScrollView},
    {"list", WidgetKind::ListView},   {"pages", WidgetKind::PageView},      {"richtext", WidgetKind::RichText},
    {"sprite", WidgetKind::Sprite},   {"timer", WidgetKind::ProgressTimer}, {"tilemap", WidgetKind::TMXTileMap},
};

// Splits a line at blanks. A text in quotes is one word, which begins with the quote. A # ends the line.
std::vector<std::string> Words(std::string_view line) {
  // The line text 7 "a b" #c gives three words: text, 7 and "a b. A quote inside a word has no
  // effect, so image="a b" becomes two words.
  std::vector<std::string> words;
  for (size_t at = 0; at < line.size();) {
    if (line[at] == ' ') {
      ++at;
      continue;
    }
    // Only a # at the start of a word begins a comment; a#b stays one word.
    if (line[at] == '#') break;
    const bool quoted = line[at] == '"';
    std::string word(1, line[at++]);
    for (; at < line.size() && line[at] != (quoted ? '"' : ' '); ++at) {
      const bool lineBreak = quoted && line.substr(at, 2) == "\\n";
      word += lineBreak ? '\n' : line[at];
      at += lineBreak;
    }
    at += quoted;
    words.push_back(std::move(word));
  }
  return words;
}

// Reads numbers separated by commas. Returns false unless the text consists of exactly as many numbers as fit in `into`.
bool Numbers(std::string_view text, std::span<double> into) {
  for (size_t i = 0; i < into.size(); ++i) {
    // With two places, "1,2" succeeds, "1" lacks its comma and "1,2,3" leaves ",3" over. After a
    // failure, the first numbers may already have been stored.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), into[i]);
    if (error != std::errc()) return false;
    text.remove_prefix(end - text.data());
    if (i + 1 == into.size()) return text.empty();
    if (!text.starts_with(',')) return false;
    text.remove_prefix(1);
  }
  return false;
}
bool Number(std::string_view text, int& into) {
  // Also accepts 3.0 or 1e2, but not 2.5. A failure leaves `into` unchanged.
  double value;
  if (!Numbers(text, {&value, 1}) || value != std::floor(value)) return false;
  into = static_cast<int>(value);
  return true;
}

void SetRectangle(Widget& widget, double left, double bottom, double width, double height) {
  widget.m_size = widget.m_layoutSize = {width, height};
  // The position is that of the anchor point, so the anchor must be set before this call: left
  // 100, width 40 and anchor 0.5 give x = 120.
  widget.m_position = {left + widget.m_anchor.x * width, bottom + widget.m_anchor.y * height};
  widget.m_layoutPosition = widget.m_position;
}

// A word known here can't be the name of a control, because ReadControl tries the flags first.
bool SetFlag(Widget& widget, std::string_view word) {
  if (word == "hidden") widget.m_visible = false;
  else if (word == "disabled") widget.m_enabled = false;
  else if (word == "gray") widget.m_gray = true;
  else if (word == "selected") widget.m_selected = true;
  else if (word == "horizontal") widget.extras().m_direction = ScrollDirection::Horizontal;
  else if (word == "touch") widget.m_touchable = Touchable::On;
  else if (word == "notouch") widget.m_touchable = Touchable::Off;
  else if (word == "through") widget.m_swallows = false;
  else return false;
  return true;
}

bool SetWholeNumber(Widget& widget, std::string_view name, int number) {
  const std::pair<std::string_view, int Widget::*> kWhole[] = {{"max", &Widget::m_maxPercent},
                                                               {"size", &Widget::m_fontSize},
                                                               {"data", &Widget::m_intData},
                                                               {"opacity", &Widget::m_opacity},
                                                               {"z", &Widget::m_zOrder}};
  for (const auto& [known, member] : kWhole) {
    if (name != known) continue;
    widget.*member = number;
    return true;
  }
  return false;
}

bool SetValue(Widget& widget, std::string_view name, std::string_view value) {
  if (name == "image") {
    widget.m_image = value;
    return true;
  }
  double anchor[2], color[3], number;
  // A wrong count, as in anchor=0.5, falls through to the single numbers, where the name is
  // unknown, so the result is false.
  if (name == "anchor" && Numbers(value, anchor)) {
    widget.m_anchor = {anchor[0], anchor[1]};
    return true;
  }
  if (name == "color" && Numbers(value, color)) {
    widget.m_color = {int(color[0]), int(color[1]), int(color[2])};
    return true;
  }
  if (!Numbers(value, {&number, 1})) return false;
  // These three keep fractions. The other values are cut to whole numbers, so size=20.7 becomes
  // 20.
  if (name == "percent") widget.m_percent = number;
  else if (name == "scale") widget.m_scaleX = widget.m_scaleY = number;
  else if (name == "margin") widget.extras().m_margin = number;
  else return SetWholeNumber(widget, name, static_cast<int>(number));
  return true;
}

// Builds the tree of one file and serves for a single Read, which moves m_file out. m_open is a
// stack: the page is at the bottom, and above it are the controls that can still get children.
class Reader {
 public:
  explicit Reader(std::string name) : m_name(std::move(name)) {
    m_file.root = Layout::create();
    const Size screen = Screen_GetVisibleSize();
    SetRectangle(*m_file.root.widget(), 0, 0, screen.width, screen.height);
    // An indent of -1 is below that of every line, so the page is never closed while controls are
    // read.
    m_open.push_back({-1, m_file.root.widget()});
  }

  LayoutFile Read(std::istream& input) {
    for (std::string line; std::getline(input, line);) {
      ++m_line;
      if (line.ends_with('\r')) line.pop_back();
      const std::vector<std::string> words = Words(line);
      if (words.empty()) continue;
      const int indent = static_cast<int>(line.find_first_not_of(' '));
      // A malformed page line, such as a size with one number, also goes to ReadControl and is
      // reported as an unknown kind.
      if (const char* wrong = ReadPageLine(words) ? nullptr : ReadControl(indent, words)) {
        Fault(m_name + ":" + std::to_string(m_line) + ": " + wrong + ": " + line.substr(indent));
      }
    }
    while (m_open.size() > 1) CloseControl();
    PlaceChildren(*m_file.root.widget());
    return std::move(m_file);
  }

 private:
  struct Open {
    int indent;
    Widget* widget;
    int copies = 1;
    double step[2] = {};
  };

  // Called after the last line of a control and its children: creates its copies, with all children.
  void CloseControl() {
    const Open closed = m_open.back();
    m_open.pop_back();
    const Widget& first = *closed.widget;
    // Children without a rectangle must be placed before copying: m_unplaced knows only the
    // originals, so a later pass wouldn't place their copies.
    if (closed.copies > 1) PlaceChildren(*closed.widget);
    for (int i = 1; i < closed.copies; ++i) {
      const WidgetPointer held(CopyWidget(first));
      Widget& copy = *held.raw();
      copy.m_tag += i;
      copy.m_position = first.m_position + Point{closed.step[0] * i, closed.step[1] * i};
      copy.m_layoutPosition = copy.m_position;
      // For slot1 with copies 3 and step 50,0, the copies are slot2 and slot3, with 1 and 2 added
      // to the tag and x shifted by 50 and 100. A name without digits at its end isn't renumbered.
      // A name of digits only works too, because npos + 1 is 0.
      const size_t digits = first.m_name.find_last_not_of("0123456789") + 1;
      int number = 0;
      if (Number(first.m_name.substr(digits), number))
        copy.m_name = first.m_name.substr(0, digits) + std::to_string(number + i);
      AddWidget(*m_open.back().widget, copy);
    }
  }

  // Reads a line about the whole page. Returns false if the line is about something else or is wrong.
  bool ReadPageLine(const std::vector<std::string>& words) {
    if (words[0] == "size" && words.size() == 2) {
      double size[2];
      if (!Numbers(words[1], size)) return false;
      SetRectangle(*m_file.root.widget(), 0, 0, size[0], size[1]);
      return true;
    }
    if (words[0] == "timeline" && words.size() >= 2 && Number(words[1], m_file.lastFrame)) {
      // The line timeline 60 10:open 45:close has the last frame 60, and the events open at frame
      // 10 and close at frame 45. An event needs both a frame and a name.
      for (size_t i = 2; i < words.size(); ++i) {
        const size_t colon = words[i].find(':');
        LayoutFile::Event event{0, colon == std::string::npos ? "" : words[i].substr(colon + 1)};
        if (event.name.empty() || !Number(std::string_view(words[i]).substr(0, colon), event.frame)) return false;
        m_file.events.push_back(event);
      }
      return true;
    }
    if (words[0] == "animation" && words.size() == 4) {
      LayoutFile::Animation animation{words[1], 0, 0};
      if (!Number(words[2], animation.start) || !Number(words[3], animation.end)) return false;
      m_file.animations.push_back(animation);
      return true;
    }
    return false;
  }

  // Reads a line with a control. Returns the error in the line, or null.
  const char* ReadControl(int indent, const std::vector<std::string>& words) {
    const auto kind = std::find_if(std::begin(kKinds), std::end(kKinds), [&](auto& one) { return one.first == words[0]; });
    if (kind == std::end(kKinds)) return "unknown kind";
    int tag;
    if (words.size() < 2 || !Number(words[1], tag)) return "a tag must follow the kind";
    const WidgetPointer held(new Widget(kind->second));
    Widget& widget = *held.raw();
    widget.m_tag = tag;
    Open open{indent, &widget};
    bool placed = false;
    double area[4];
    for (size_t i = 2; i < words.size(); ++i) {
      const std::string_view word = words[i];
      const size_t equals = word.find('=');
      if (word.starts_with('"')) {
        widget.m_text = word.substr(1);
      } else if (Numbers(word, area)) {
        placed = true;
      } else if (word == "copies" && i + 2 < words.size()) {
        if (!placed || !Number(words[i + 1], open.copies) || !Numbers(words[i + 2], open.step))
          return "copies need a rectangle, a number and a step";
        i += 2;
      } else if (int frame; word.starts_with("from=") && Number(word.substr(equals + 1), frame)) {
        // If the control has a name, it is already set here, because only the third word of a line
        // can be the name.
        widget.m_visible = false;
        m_file.entrances[frame].push_back(widget.m_name);
      } else if (equals != std::string_view::npos) {
        if (!SetValue(widget, word.substr(0, equals), word.substr(equals + 1))) return "unknown value";
      } else if (!SetFlag(widget, word)) {
        if (i != 2) return "unknown word";
        widget.m_name = word;
      }
    }
    // Done after the loop because an anchor may follow the rectangle in the line.
    if (placed) SetRectangle(widget, area[0], area[1], area[2], area[3]);
    while (m_open.back().indent >= indent) CloseControl();
    // The controls still open have a smaller indent, so the last of them is the parent. After
    // indents 0, 2 and 4, a line at 2 closes the controls at 4 and 2 and joins the one at 0.
    AddWidget(*m_open.back().widget, widget);
    m_open.push_back(open);
    if (!placed) m_unplaced.insert(&widget);
    return nullptr;
  }

  // Divides the parent's area among its children without a rectangle, and does the same for all controls inside. These areas
  // don't overlap, and some of the parent stays free.
  void PlaceChildren(Widget& parent) {
    std::vector<Widget*> children;
    for (const WidgetPointer& child : parent.m_children) {
      if (m_unplaced.contains(child.raw())) children.push_back(child.raw());
    }
    // A parent is placed before its children, whose areas depend on its size. Controls with a
    // rectangle don't reduce the area that is shared.
    if (!children.empty()) ShareArea(children, 0, 0, parent.m_size.width, parent.m_size.height);
    for (const WidgetPointer& child : parent.m_children) PlaceChildren(*child.raw());
  }
  // Halves the list and cuts the longer side of the area in proportion to the counts. With three
  // controls in 300 x 100, the first gets 100 x 100, and the others split the remaining 200 x 100
  // into two squares. A margin of 5% on each side then makes the first 90 x 90 at 5,5. The list
  // must not be empty, or the recursion wouldn't end.
  void ShareArea(std::span<Widget*> children, double left, double bottom, double width, double height) {
    if (children.size() == 1) {
      SetRectangle(*children[0], left + width * 0.05, bottom + height * 0.05, width * 0.9, height * 0.9);
      return;
    }
    const size_t half = children.size() / 2;
    const double part = double(half) / double(children.size());
    if (height >= width) {  // the first half is on top
      ShareArea(children.first(half), left, bottom + height * (1 - part), width, height * part);
      ShareArea(children.subspan(half), left, bottom, width, height * (1 - part));
      return;
    }
    ShareArea(children.first(half), left, bottom, width * part, height);
    ShareArea(children.subspan(half), left + width * part, bottom, width * (1 - part), height);
  }

  std::string m_name;
  int m_line = 0;
  LayoutFile m_file;
  std::vector<Open> m_open;
  std::set<const Widget*> m_unplaced;
};
}  // namespace

std::shared_ptr<const LayoutFile> FindLayout(std::string_view name) {
  auto known = State()->m_files.find(name);
  if (known == State()->m_files.end()) {
    const std::string file = std::string(name) + ".layout";
    std::ifstream input(State()->m_folder + "/" + file);
    std::shared_ptr<LayoutFile> layout;
    if (input) {
      layout = std::make_shared<LayoutFile>(Reader("layouts/" + file).Read(input));
      layout->root.widget()->extras().m_layout = name;
    } else {
      Fault("layouts/" + file + ": the layout doesn't exist");
    }
    // A missing file is stored as null, so it is reported once per name until the cache is
    // emptied.
    known = State()->m_files.emplace(name, std::move(layout)).first;
  }
  return known->second;
}

void SetLayoutFolder(const std::string& folder) {
  // The cache is keyed by name without the folder, so entries from the old folder must go. Layouts
  // that callers still hold stay alive through their shared pointers.
  State()->m_folder = folder;
  State()->m_files.clear();
}

}  // namespace zgame
