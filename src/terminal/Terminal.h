#pragma once
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "terminal/Screen.h"

namespace terminal {

// A line with what the player saw as he began it: a number means what it stood at then.
struct Typed {
  std::string line;
  std::vector<Target> seen;
};

// The player's screen, keyboard and mouse. Whatever he does becomes a line, as if he had typed it.
class Terminal {
 public:
  Terminal();
  ~Terminal();
  Terminal(const Terminal&) = delete;
  // False when input or output is something else, or the terminal can't place text.
  explicit operator bool() const { return m_open; }

  std::optional<Typed> Read(const Screen& screen);  // if there is one
  void Show(Screen& screen);
  void ShowLine();  // what he has typed so far

 private:
  std::optional<std::string> Key(int key, const Screen& screen);
  std::optional<std::string> Click(const Screen& screen);
  void RememberTargets(const Screen& screen);

  bool m_open = false;
  Canvas m_shown{0};
  std::wstring m_line;
  std::vector<Target> m_seen;
  std::deque<Typed> m_finished;  // lines that nobody has read yet
};

}  // namespace terminal
