#include "terminal/Player.h"

#include <algorithm>
#include <functional>

#include "Enum/GameState.h"
#include "Enum/Zorder.h"
#include "UISystem/UIManager.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "host/UIManager.h"

namespace terminal {
namespace {
constexpr double kArrival = 0.7;  // seconds until a far part of the world map is loaded
constexpr double kPatience = 60;  // seconds until "wait" gives up

constexpr char kHelp[] =
    "12, or Library: taps what has that number or caption. So does a click.\n"
    "type Name Leonidas: writes into the field called Name. A number moves a slider. "
    "If there is only one field, just type the text.\n"
    "121,200: taps that tile of the world map.\n"
    "up, down, left, right: scroll, or move the map. pinch: zooms out when the tour of the land asks for it.\n"
    "back: closes the page (Escape).\n"
    "page: names the file of the open page, in case you want to change it.\n"
    "quit, or Ctrl-C: ends the game. Your progress is saved.\n"
    "(✓) marks what you have chosen, ! what is new, ##...... is progress, ? explains something, ► is where a guide points.";

std::string HowToInsist() {
  return std::string("Tap what is marked ") + kMeant + ". If you keep tapping elsewhere, the guide leaves you alone.";
}

struct Direction {
  const char* word;
  int right, down;
};
constexpr Direction kDirections[] = {{"up", 0, -1}, {"down", 0, 1}, {"left", -1, 0}, {"right", 1, 0}};

std::string Trim(const std::string& text) {
  constexpr const char* kBlank = " \t\r\n";
  const size_t begin = text.find_first_not_of(kBlank);
  return begin == std::string::npos ? "" : text.substr(begin, text.find_last_not_of(kBlank) + 1 - begin);
}

std::pair<std::string, std::string> FirstWord(const std::string& line) {
  const size_t end = line.find(' ');
  if (end == std::string::npos) return {line, ""};
  return {line.substr(0, end), Trim(line.substr(end))};
}

bool BeginsWith(const std::string& text, const std::string& start) {
  return text.size() >= start.size() && std::equal(start.begin(), start.end(), text.begin(), [](char a, char b) {
           return std::tolower(static_cast<unsigned char>(a)) == std::tolower(static_cast<unsigned char>(b));
         });
}
// Returns whether the caption begins with the typed text. The short name of an alliance may be left out: "(ARG)Diomedes".
bool IsCalled(const std::string& caption, const std::string& what) {
  return BeginsWith(caption, what) || (caption.starts_with('(') && BeginsWith(caption.substr(caption.find(')') + 1), what));
}
// Returns whether a word after the first one begins with the typed text: "wood" in "Sack of wood  Owned 5". This is the last
// way to find a control.
bool ContainsWord(const std::string& row, const std::string& what) {
  for (size_t blank = row.find(' '); blank != std::string::npos; blank = row.find(' ', blank + 1))
    if (BeginsWith(row.substr(blank + 1), what)) return true;
  return false;
}
bool IsNumber(const std::string& text) {
  return !text.empty() && text.size() < 7 && text.find_first_not_of("0123456789") == std::string::npos;
}

// Removes the index from "Use#2" and returns it: 2 means the second "Use". Returns 0 if there is none. A "#" after a blank
// belongs to the caption.
int TakeOrdinal(std::string& what) {
  const size_t mark = what.rfind('#');
  if (mark == std::string::npos || mark == 0 || what[mark - 1] == ' ' || !IsNumber(what.substr(mark + 1))) return 0;
  const int place = std::stoi(what.substr(mark + 1));
  what.resize(mark);
  return place;
}

bool TapOrType(const Target& control, const std::string* typed) {
  if (!typed)
    return control.link.empty() ? zgame::Screen_Tap(control.node) : zgame::Screen_TapLink(control.node, control.link);
  if (control.node.getKind() != zgame::WidgetKind::Slider) return zgame::Screen_Type(control.node, *typed);
  return IsNumber(*typed) && zgame::Screen_Slide(control.node, std::stoi(*typed));
}

std::string HowToFillIn(const Target& control) {
  const bool isSlider = control.node.getKind() == zgame::WidgetKind::Slider;
  return "type " + std::to_string(control.number) + (isSlider ? " 20: moves it to 20." : " Leonidas: writes that into it.");
}

// Finds controls by number, by caption or its beginning, or by the beginning of their row. The row doesn't count if a
// control with this caption exists, but is out of reach: a neighbor isn't meant then.
std::vector<Target> Find(const std::string& what, const std::vector<Target>& now, const std::vector<Target>& seen,
                         bool isOutOfReach) {
  std::vector<Target> found;
  const auto meant = IsNumber(what) ? std::ranges::find(seen, std::stoi(what), &Target::number) : seen.end();
  if (meant != seen.end()) {  // otherwise the number may be a caption
    for (const Target& control : now)
      if (control.node == meant->node && control.link == meant->link) found.push_back(control);
    return found;
  }
  const auto add = [&](auto matches) {
    if (found.empty()) std::ranges::copy_if(now, std::back_inserter(found), matches);
  };
  add([&](const Target& control) { return control.isMeant && IsCalled(control.label, what); });
  add([&](const Target& control) { return control.label.size() == what.size() && BeginsWith(control.label, what); });
  // Finds "Stage 1 ***", but not "Stage 10".
  add([&](const Target& control) { return BeginsWith(control.label, what + " "); });
  add([&](const Target& control) { return IsCalled(control.label, what); });
  add([&](const Target& control) { return !isOutOfReach && IsCalled(control.row, what); });
  return found;
}

// If the controls are on several open pages, keeps those of the topmost one, unless that is the main menu bar.
void KeepTopmost(std::vector<Target>& found) {
  if (found.size() < 2) return;
  const zgame::Page top = UI_PageOf(found.back().node);
  if (top.getZorder() != enZorderMainMenuBar)
    std::erase_if(found, [&](const Target& control) { return UI_PageOf(control.node) != top; });
}
}  // namespace

// Returns whether the text names a control or a tile, even one that can't be tapped now.
bool Player::IsName(std::string what, const std::vector<Target>& seen) const {
  TakeOrdinal(what);
  const auto isCalledSo = [&](const std::string& label) { return BeginsWith(label, what); };
  const auto standsBeside = [&](const Target& control) { return ContainsWord(control.row, what); };
  const auto hadNumber = [&](const Target& control) { return std::to_string(control.number) == what; };
  return ReadTile(what) || std::ranges::any_of(seen, hadNumber) || std::ranges::any_of(m_screen.OutOfReach(), isCalledSo) ||
         std::ranges::any_of(m_screen.Targets(), standsBeside) || !Find(what, m_screen.Targets(), seen, false).empty();
}

Outcome Player::Touch(const std::string& what, const std::string* typed, const std::vector<Target>& seen, double seconds) {
  if (seconds == 0) m_arrives = 0;
  std::string called = what;
  const int place = TakeOrdinal(called);
  const auto isCalledSo = [&](const std::string& label) { return BeginsWith(label, called); };
  const bool isOutOfReach = std::ranges::any_of(m_screen.OutOfReach(), isCalledSo);
  // If the named control is out of reach, a tap must not go to its neighbor. Typing may: "type Silver 5" means the slider in
  // this row.
  std::vector<Target> found =
      called.empty() ? std::vector<Target>() : Find(called, m_screen.Targets(), seen, isOutOfReach && !typed);
  for (const auto text : {&Target::label, &Target::row}) {
    if (found.empty() && !isOutOfReach && seconds >= m_patience && !called.empty() && !IsNumber(called))
      std::ranges::copy_if(m_screen.Targets(), std::back_inserter(found), [&](const Target& control) {
        return (!typed || control.takesText()) && ContainsWord(control.*text, called);
      });
  }
  if (typed) std::erase_if(found, std::not_fn(&Target::takesText));  // "type" must not press a button
  if (!place) KeepTopmost(found);
  if (found.size() > 1 && !place) {
    std::string numbers;
    for (const Target& control : found) numbers += " " + std::to_string(control.number);
    return {.complaint = std::to_string(found.size()) + " things are called \"" + called + "\": choose one of" + numbers};
  }
  const size_t index = std::max(place, 1) - 1;
  const std::optional<zgame::Tile> tile = ReadTile(called);
  const std::optional<zgame::Tile> there = tile || index >= found.size() ? tile : PlaceOnWorld(found[index].node);
  if (there && IsWorldInView() && GoToTile(*there)) m_arrives = seconds + kArrival;
  if (seconds < m_arrives) return {.done = false};
  if (tile && TouchTile(*tile)) return {};
  if (index < found.size() && !typed && found[index].takesText()) return {.answer = HowToFillIn(found[index])};
  if (index < found.size() && TapOrType(found[index], typed)) return {};
  if (seconds < m_patience) return {.done = false};
  if (IsGuided()) {  // a guide ends if the player keeps tapping elsewhere
    zgame::Screen_TapAt({1, 1});
    return {.complaint = HowToInsist()};
  }
  const bool isThere = (tile && IsWorldInView()) || isOutOfReach || index < found.size();
  if (!isThere) return {.complaint = "There is nothing called \"" + what + "\""};
  const std::vector<Target>& now = m_screen.Targets();  // while a dialog is open, only its own controls can be tapped
  const std::string why = now.size() == 1
                              ? "only [" + std::to_string(now[0].number) + "]" + now[0].label + " can be tapped now"
                              : "something covers it (back closes that), or it isn't ready";
  return {.complaint = "\"" + what + "\" can't be tapped: " + why};
}

Outcome Player::Do(const std::string& line, const std::vector<Target>& seen, double seconds) {
  const auto [word, rest] = FirstWord(Trim(line));
  if (word.empty() || word[0] == '#') return {};
  if (word == "quit") return {.quit = true};
  if (word == "help") return {.answer = kHelp + m_invitation};
  if (word == "wait") {
    if (!rest.empty() && rest.size() < 9 && rest.find_first_not_of("0123456789.") == std::string::npos)
      return {.done = seconds >= std::strtod(rest.c_str(), nullptr)};
    if (rest.starts_with("UI/") ? IsPageOpen(rest) : m_screen.Shows(rest)) return {};
    if (seconds < kPatience) return {.done = false};
    return {.complaint = "\"" + rest + "\" doesn't appear"};
  }
  if (word == "page") return {.answer = m_screen.PageOnTop().empty() ? "No page is open" : m_screen.PageOnTop()};
  if (word == "back") {
    const bool wasGuided = IsGuided();
    zgame::Screen_ReleaseKey(zgame::Key_Back);
    return {.complaint = wasGuided && IsGuided() && !IsPageOpen("UI/ui_messageBox") ? HowToInsist() : ""};
  }
  for (const auto& [direction, right, down] : kDirections) {
    if (word != direction) continue;
    m_screen.Scroll(right, down);
    return {};
  }
  if (word == "pinch") {
    const bool isTour = zgame::CGameLogic::GetInstance().GetCurrentStateType() == enGameState_MapTrailer;
    return {.complaint = isTour && zgame::Screen_Pinch() ? "" : "There is nothing to pinch now"};
  }
  if (word == "cut") {
    m_cutConnection();
    return {};
  }
  if (word == "type") {
    const auto [what, text] = FirstWord(rest);
    return Touch(what, &text, seen, seconds);
  }
  if (word == "tap") return Touch(rest, nullptr, seen, seconds);
  // Fill the field at once. If this command waited, the next one, such as OK, would replace it, and the text would be lost.
  const zgame::Node field = m_screen.OnlyField();
  if (field && !IsName(Trim(line), seen) && zgame::Screen_Type(field, Trim(line))) return {};
  return Touch(Trim(line), nullptr, seen, seconds);
}

}  // namespace terminal
