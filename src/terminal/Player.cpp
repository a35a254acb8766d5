#include "terminal/Player.h"

#include "host/Screen.h"
#include "terminal/Screen.h"

namespace terminal {
namespace {
constexpr double kPatience = 60;  // seconds of play until a page or a text is overdue

constexpr double kOpening = 1;    // until a page that has just opened takes touches

std::pair<std::string, std::string> FirstWord(const std::string& line) {
  const size_t space = line.find(' ');
  if (space == std::string::npos) return {line, ""};
  return {line.substr(0, space), line.substr(line.find_first_not_of(' ', space))};
}

Outcome Wait(const std::string& what, double seconds) {
  if (!what.empty() && what.find_first_not_of("0123456789.") == std::string::npos) {
    return {.done = seconds >= std::stod(what)};
  }
  if (what.starts_with("UI/") ? IsPageOpen(what) : IsTextShown(what)) return {};
  if (seconds < kPatience) return {.done = false};
  return {.complaint = "\"" + what + "\" does not come"};
}
}  // namespace

Outcome Player::Do(const std::string& line, double seconds) {
  const auto [word, rest] = FirstWord(line);
  if (word.empty() || word[0] == '#') return {};
  if (word == "quit") return {.quit = true};
  if (word == "wait") return Wait(rest, seconds);
  if (word == "back") {
    zgame::Screen_ReleaseKey(zgame::Key_Back);
    return {};
  }
  if (word == "cut") {
    m_cutConnection();
    return {};
  }
  if (word == "tap") {
    const zgame::Node control = FindControl(rest);
    if (zgame::Screen_Tap(control)) return {};
    if (seconds < kOpening) return {.done = false};
    return {.complaint = (control ? "a touch does not reach \"" : "there is nothing to tap like \"") + rest + "\""};
  }
  if (word == "type") {
    const auto [tag, text] = FirstWord(rest);
    if (!zgame::Screen_Type(FindControl(tag), text)) return {.complaint = "nothing can be typed into \"" + tag + "\""};
    return {};
  }
  return {.complaint = "\"" + word + "\" is none of tap, type, back, wait, cut, quit"};
}

}  // namespace terminal
