#include "terminal/Screen.h"

#include <algorithm>
#include <cctype>
#include <functional>
#include <vector>

#include "Enum/DataFile.h"
#include "UISystem/Icon.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/GameLogic.h"
#include "host/MapLevel.h"
#include "host/Screen.h"
#include "host/UIManager.h"

namespace terminal {
namespace {
using zgame::Node;
using zgame::WidgetKind;

bool IsText(WidgetKind kind) {
  return kind == WidgetKind::Text || kind == WidgetKind::TextBMFont || kind == WidgetKind::TextAtlas;
}

// The text that a widget itself shows.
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

// A name as words: "TimeLeft" is "Time left".
std::string Words(std::string_view name) {
  std::string words;
  for (const char letter : name) {
    const bool capital = std::isupper(static_cast<unsigned char>(letter));
    if (capital && !words.empty()) words += ' ';
    words += letter == '_' ? ' ' : static_cast<char>(words.empty() ? std::toupper(letter) : std::tolower(letter));
  }
  return words;
}
std::string Name(const Node& node) { return Words(node.getName()); }

// What the picture on a button says: "ui_button_Bubble_DoTasks.png" is "Do tasks".
std::string Sign(const Node& button) {
  std::string_view file = zgame::Button(button).getTexture();
  if (!file.starts_with("ui_button_")) return "";
  for (const std::string_view start : {"ui_button_", "Bubble_"})
    if (file.starts_with(start)) file.remove_prefix(start.size());
  return Words(file.substr(0, file.find('.')));
}

// What an icon shows: "item_101.png" the item, "icon_Food_1.png" food.
std::string Picture(const Node& icon) {
  const bool framed = zgame::ImageView(icon).getTexture().starts_with("ui_icon_BG");  // the picture lies inside
  const std::string file = zgame::ImageView(framed ? icon.getChildren().front() : icon).getTexture();
  const size_t begin = file.find('_') + 1;
  const std::string what = file.substr(begin, file.find_first_of("_.", begin) - begin);
  const std::string key = GetGameData(DataFileItem, ToNumber(what)).GetChar("STR_LC_T");
  const std::string name = key.empty() ? what : GetGameTextChar(key);
  for (const Node& beside : icon.getParent().getParent().getChildren()) {
    if (OwnText(beside).starts_with(name)) return "";
  }
  return name;
}

// As the player understands it: a picture beside a number tells what is counted, and here its name does.
std::string Read(const Node& node) {
  if (node.getTag() == kItemIcon) return Picture(node);
  if (node.getKind() == WidgetKind::ImageView && node.getName() == "Mark") return "(x)";
  const std::string text = OwnText(node), name = Name(node);
  const bool number = node.getKind() == WidgetKind::TextBMFont && !text.empty() && !name.empty();
  return number ? name + " " + text.substr(text.find_first_not_of(' ')) : text;
}

// A control's caption: all the texts on it.
std::string Caption(const Node& node) {
  if (!node.isVisible()) return "";
  std::string caption = Read(node);
  for (const Node& child : node.getChildren()) {
    const std::string more = Caption(child);
    if (!more.empty()) caption += (caption.empty() ? "" : " ") + more;
  }
  return caption;
}

bool IsList(const Node& node) {
  const WidgetKind kind = node.getKind();
  return kind == WidgetKind::ListView || kind == WidgetKind::PageView || kind == WidgetKind::ScrollView;
}

// What a touch goes through, like the finger that points at a button, is nothing that the player is after.
bool IsControl(const Node& node) {
  return node.isTouchEnabled() && node.isEnabled() && node.isSwallowTouches() && !IsList(node);
}

// A control inside another one is a control of its own, so the outer one takes no texts from it. A dialog's buttons
// count while they don't take touches yet.
bool HoldsControls(const Node& node) {
  for (const Node& child : node.getChildren()) {
    const bool button = child.getKind() == WidgetKind::Button && child.isSwallowTouches();
    if (child.isVisible() && (button || IsControl(child) || HoldsControls(child))) return true;
  }
  return false;
}

std::string Label(const Node& control) {
  for (const std::string& label : {Caption(control), Sign(control)})
    if (!label.empty()) return label;
  return Name(control);
}

std::string Bar(double percent) {
  const int full = std::clamp(static_cast<int>(percent / 5 + 0.5), 0, 20);
  return std::string(full, '#') + std::string(20 - full, '.') + " " + std::to_string(static_cast<int>(percent)) + " %";
}

void ShowNode(const Node& node, int depth, std::string& out) {
  if (!node.isVisible()) return;
  const auto line = [&](const std::string& text) {
    if (!text.empty()) out += std::string(2 * depth, ' ') + text + "\n";
  };
  const std::string tag = "[" + std::to_string(node.getTag()) + "] ";
  const WidgetKind kind = node.getKind();
  if (kind == WidgetKind::LoadingBar) line(Bar(zgame::LoadingBar(node).getPercent()));
  if (kind == WidgetKind::EditBox) return line(tag + "____ " + zgame::EditBox(node).getString());
  if (kind == WidgetKind::CheckBox) return line(tag + (zgame::CheckBox(node).isSelected() ? "(x) " : "( ) ") + Label(node));
  if (IsControl(node) && !HoldsControls(node) && (kind == WidgetKind::Button || !Caption(node).empty())) {
    return line(tag + Label(node));
  }
  line(Read(node));
  const bool rows = IsList(node) && kind != WidgetKind::ScrollView;
  for (const Node& child : node.getChildren()) {
    if (rows) line("-");
    ShowNode(child, depth + rows, out);
  }
}

Node MapRoot() { return zgame::CGameLogic::GetInstance().GetCurGameMapLevel().GetRootNode(); }

// Everything that the player sees, the top page first.
std::vector<Node> Roots() {
  std::vector<Node> roots;
  for (const zgame::Page& page : zgame::CUIManger::GetInstance().GetPages()) roots.insert(roots.begin(), page);
  roots.push_back(MapRoot());
  return roots;
}

bool BeginsWith(const std::string& text, const std::string& start) {
  return text.size() >= start.size() && std::equal(start.begin(), start.end(), text.begin(), [](char a, char b) {
           return std::tolower(static_cast<unsigned char>(a)) == std::tolower(static_cast<unsigned char>(b));
         });
}

// The first visible widget in drawing order that answers; the search ends there.
Node Find(const Node& node, const std::function<bool(const Node&)>& answers) {
  if (!node.isVisible()) return {};
  if (answers(node)) return node;
  for (const Node& child : node.getChildren()) {
    if (const Node found = Find(child, answers)) return found;
  }
  return {};
}

Node FindAnywhere(const std::function<bool(const Node&)>& answers) {
  for (const Node& root : Roots()) {
    if (const Node found = Find(root, answers)) return found;
  }
  return {};
}
}  // namespace

std::string Show() {
  std::string out;
  ShowNode(MapRoot(), 0, out);
  // Of the topmost page that the player can touch, and of what floats above it.
  std::string top;
  for (const zgame::Page& page : zgame::CUIManger::GetInstance().GetPages()) {
    std::string content;
    ShowNode(page, 1, content);
    if (content.empty()) continue;
    out += "== " + page.getName() + "\n";
    top = HoldsControls(page) ? content : top + content;
  }
  return out + top;
}

zgame::Node FindControl(const std::string& what) {
  // A page that just opens doesn't cover those below yet, but the player means it already.
  for (const zgame::Page& page : zgame::CUIManger::GetInstance().GetPages())
    if (page.hasSubFlag(EUIWidgetFlag_HasUIAction)) return {};
  const size_t mark = what.rfind('#');
  const bool counted = mark != std::string::npos && mark > 0 && what[mark - 1] != ' ' && std::atoi(what.c_str() + mark + 1) > 0;
  int skip = counted ? std::atoi(what.c_str() + mark + 1) - 1 : 0;
  const std::string called = counted ? what.substr(0, mark) : what;
  const bool byTag = !called.empty() && called.find_first_not_of("0123456789") == std::string::npos;
  return FindAnywhere([&](const Node& node) -> bool {
    const bool meant = byTag ? node.getTag() == std::atoi(called.c_str())
                             : IsControl(node) && !HoldsControls(node) && BeginsWith(Label(node), called);
    return meant && zgame::Screen_CanTap(node) && skip-- <= 0;
  });
}

bool IsPageOpen(const std::string& name) {
  return static_cast<bool>(zgame::CUIManger::GetInstance().GetPageLayerByName(name));
}

bool IsTextShown(const std::string& text) {
  return static_cast<bool>(FindAnywhere([&](const Node& node) { return OwnText(node).find(text) != std::string::npos; }));
}

}  // namespace terminal
