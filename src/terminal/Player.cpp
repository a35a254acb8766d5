#include "terminal/Player.h"

#include "host/Screen.h"
#include "terminal/Screen.h"

namespace terminal {
namespace {
constexpr double kPatience = 60;  // seconds of play until a page or a text is overdue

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
  const auto [word, rest] = FirstWord(Trim(line));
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
  if (word == "tap" || word == "type") {
    const auto [what, text] = word == "tap" ? std::pair(rest, std::string()) : FirstWord(rest);
    const zgame::Node control = FindControl(what);
    if (control && (word == "tap" ? zgame::Screen_Tap(control) : zgame::Screen_Type(control, text))) return {};
    if (seconds < m_patience) return {.done = false};
    return {.complaint = "nothing like \"" + what + "\" can be touched"};
  }
  return {.complaint = "\"" + word + "\" is none of tap, type, back, wait, cut, quit"};
}

}  // namespace terminal
