/*
 * Connects a Screen with an ncurses terminal: pictures go out, and keys and clicks come back as
 * command lines. Read takes waiting keys one by one and gathers characters in m_line; Key and
 * Click turn special keys and the mouse into commands. Complete lines queue in m_finished together
 * with m_seen, the controls their numbers refer to. Show keeps its picture in m_shown, because
 * Click must look up a position in what the player saw.
 */
#include "terminal/Terminal.h"

#include <ncurses.h>
#include <term.h>
#include <unistd.h>

#include <algorithm>
#include <clocale>
#include <utility>

// The macros of curses would replace our own names.
#undef lines
#undef columns

namespace terminal {
namespace {
constexpr int kEscape = 27, kEndOfInput = 4, kClearLine = 21, kBackspace = 8, kDelete = 127;
// Arrow keys also begin with the Escape character, so curses waits this long before it reports
// Escape alone.
constexpr int kEscapeMilliseconds = 25;

constexpr std::pair<Look, short> kColors[] = {
    {Look::Touch, COLOR_CYAN}, {Look::Missing, COLOR_RED}, {Look::Good, COLOR_GREEN}, {Look::New, COLOR_YELLOW}};

// The number of a look is also the number of its color pair. Without colors, Touch is underlined
// instead, and Missing and New are still bold.
attr_t AttributesOf(Look look) {
  const attr_t color = has_colors() ? COLOR_PAIR(static_cast<int>(look)) : A_NORMAL;
  switch (look) {
    case Look::Faint: return A_DIM;
    case Look::Strong: return A_BOLD;
    case Look::Touch: return has_colors() ? color : A_UNDERLINE;
    case Look::Missing:
    case Look::New: return color | A_BOLD;
    default: return color;
  }
}

std::string ToBytes(const std::wstring& text) {
  std::string bytes(text.size() * MB_CUR_MAX + 1, '\0');
  const size_t length = std::wcstombs(bytes.data(), text.c_str(), bytes.size());
  // wcstombs fails as a whole if one character has no form in the locale; the result is then
  // empty.
  bytes.resize(length == static_cast<size_t>(-1) ? 0 : length);
  return bytes;
}

// Returns whether the line writes into a field, such as "type 3 Leonidas". If the player then clicks elsewhere without
// pressing Enter, the text must not be lost.
bool IsWriting(const std::wstring& line) {
  constexpr std::wstring_view kWord = L"type ";
  // "type 3 L" is writing; "type 3 " isn't, as only spaces follow the number.
  return line.starts_with(kWord) && line.find_first_not_of(L' ', line.find(L' ', kWord.size())) != line.npos;
}
}  // namespace

Terminal::Terminal() {
  if (!isatty(STDIN_FILENO) || !isatty(STDOUT_FILENO)) return;
  SCREEN* screen = newterm(nullptr, stdout, stdin);
  if (!screen) return;
  // newterm has already changed the terminal's modes, so they must be restored here: m_open stays
  // false, and the destructor will do nothing.
  if (!cursor_address) {
    endwin();
    delscreen(screen);
    return;
  }
  m_open = true;
  cbreak();
  noecho();
  nonl();
  keypad(stdscr, true);
  // Makes get_wch return ERR at once if no key is waiting, which ends the loop in Read.
  nodelay(stdscr, true);
  set_escdelay(kEscapeMilliseconds);
  // Without an interval, curses doesn't merge press and release into a click, so Click gets the
  // BUTTON1_PRESSED it tests for.
  mouseinterval(0);
  mousemask(ALL_MOUSE_EVENTS, nullptr);  // an event that isn't in the mask would make get_wch wait for a key
  if (!has_colors()) return;
  start_color();
  use_default_colors();
  for (const auto& [look, color] : kColors) init_pair(static_cast<short>(look), color, -1);
}

Terminal::~Terminal() {
  if (m_open) endwin();
}

void Terminal::RememberTargets(const Screen& screen) {
  if (m_line.empty()) m_seen = screen.Targets();
}

// Returns the command for a click. For a field, it only begins the command, because the player must type the rest.
std::optional<std::string> Terminal::Click(const Screen& screen) {
  MEVENT event;
  if (getmouse(&event) != OK) return {};
  if (event.bstate & BUTTON4_PRESSED) return "up";
  if (event.bstate & BUTTON5_PRESSED) return "down";
  if (!(event.bstate & BUTTON1_PRESSED)) return {};
  const std::string touched = screen.At(m_shown, event.x, event.y);
  // Repeated taps beside the control end a guide.
  if (touched.empty()) return IsGuided() ? std::optional<std::string>("tap") : std::nullopt;
  // Queued before the command of the click, so the text is entered first. It keeps the old m_seen,
  // which RememberTargets replaces once m_line is empty.
  if (IsWriting(m_line)) m_finished.push_back({ToBytes(m_line), m_seen});
  m_line.clear();
  RememberTargets(screen);
  // A tile such as "121,200" matches no number and becomes "tap 121,200".
  const auto target = std::ranges::find(m_seen, touched, [](const Target& one) { return std::to_string(one.number); });
  if (target == m_seen.end() || !target->takesText()) return "tap " + touched;
  m_line = L"type " + std::to_wstring(target->number) + L" ";
  return {};
}

std::optional<std::string> Terminal::Key(int key, const Screen& screen) {
  switch (key) {
    case KEY_MOUSE: return Click(screen);
    case KEY_UP:
    case KEY_PPAGE: return "up";
    case KEY_DOWN:
    case KEY_NPAGE: return "down";
    case KEY_LEFT: return "left";
    case KEY_RIGHT: return "right";
    case KEY_BACKSPACE:
      if (!m_line.empty()) m_line.pop_back();
  }
  return {};
}

std::optional<Typed> Terminal::Read(const Screen& screen) {
  for (wint_t key; m_finished.empty();) {
    const int kind = get_wch(&key);
    if (kind == ERR) return {};
    std::optional<std::string> line;
    // Key codes overlap with characters: 259 is both KEY_UP and the letter ă. Only the kind tells
    // them apart.
    if (kind == KEY_CODE_YES || key == kBackspace || key == kDelete) {
      line = Key(kind == KEY_CODE_YES ? key : KEY_BACKSPACE, screen);
    } else if (key == L'\r' || key == L'\n') {
      line = ToBytes(std::exchange(m_line, {}));
    } else if (key == kEscape) {
      line = "back";
    } else if (key == kEndOfInput) {
      line = "quit";
    } else if (key == kClearLine) {
      m_line.clear();
    } else if (key >= L' ') {
      // Must come before the character is added, because it does nothing once the line has begun.
      RememberTargets(screen);
      m_line += static_cast<wchar_t>(key);
    }
    if (line) m_finished.push_back({*line, m_seen});
  }
  // A click can queue two lines; the second one waits for the next call, which then reads no key.
  Typed first = std::move(m_finished.front());
  m_finished.pop_front();
  return first;
}

void Terminal::Show(Screen& screen) {
  const int width = getmaxx(stdscr), height = getmaxy(stdscr);
  m_shown = screen.Paint(width, height - 1);
  for (int y = 0; y < std::min(m_shown.height(), height - 1); ++y) {
    move(y, 0);
    for (int x = 0; x < width; ++x) {
      const Cell& cell = m_shown.at(x, y);
      attrset(AttributesOf(cell.look) | (y == 0 ? A_REVERSE : A_NORMAL));
      addstr(cell.text.c_str());
    }
  }
  attrset(A_NORMAL);
  ShowLine();
}

void Terminal::ShowLine() {
  const int width = std::max(getmaxx(stdscr) - 4, 1);
  // Only the end of a long line is shown.
  std::string shown = ToBytes(m_line.substr(m_line.size() - std::min<size_t>(m_line.size(), width)));
  while (WidthOf(shown) > width) shown.erase(0, Glyphs(shown).front().text.size());
  move(getmaxy(stdscr) - 1, 0);
  clrtoeol();
  addstr(("> " + shown).c_str());
  refresh();
}

}  // namespace terminal
