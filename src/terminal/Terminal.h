#pragma once
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "terminal/Screen.h"

namespace terminal {

// A typed line, with the controls on the screen when the player began it: numbers in the line refer to them.
struct Typed {
  std::string line;
  std::vector<Target> seen;
};

// The screen, keyboard and mouse of a terminal. Keys and clicks become commands, as if the player had typed them.
class Terminal {
 public:
  Terminal();
  ~Terminal();
  Terminal(const Terminal&) = delete;
  // False if the input or output isn't a terminal, or if the terminal is unknown or can't move its cursor.
  explicit operator bool() const { return m_open; }

  std::optional<Typed> Read(const Screen& screen);  // nullopt: no line is complete yet
  void Show(Screen& screen);
  void ShowLine();  // Shows what the player has typed so far.

 private:
  std::optional<std::string> Key(int key, const Screen& screen);
  std::optional<std::string> Click(const Screen& screen);
  void RememberTargets(const Screen& screen);

  bool m_open = false;
  Canvas m_shown{0};
  std::wstring m_line;
  std::vector<Target> m_seen;
  std::deque<Typed> m_finished;  // complete lines that weren't read yet
};

}  // namespace terminal
