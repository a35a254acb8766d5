#pragma once
#include <functional>
#include <string>

#include "terminal/Screen.h"

namespace terminal {

// What a player types, a line each, and scripts hold; help() tells the words.
struct Outcome {
  bool done = true;       // false: ask again next frame
  std::string complaint;  // why it can't be done
  std::string answer;
  bool quit = false;
};

class Player {
 public:
  // patience: seconds of play until what is touched must have appeared. invitation: how another player joins.
  Player(Screen& screen, double patience, std::function<void()> cutConnection, std::string invitation = {})
      : m_screen(screen),
        m_patience(patience),
        m_cutConnection(std::move(cutConnection)),
        m_invitation(std::move(invitation)) {}
  // One try at a line; seconds tells how long it has been tried. Numbers are those of what he saw as he began it.
  Outcome Do(const std::string& line, const std::vector<Target>& seen, double seconds);

 private:
  bool IsName(std::string what, const std::vector<Target>& seen) const;
  Outcome Touch(const std::string& what, const std::string* typed, const std::vector<Target>& seen, double seconds);

  Screen& m_screen;
  const double m_patience;
  double m_arrives = 0;  // at the tile that the line is about, in its seconds
  std::function<void()> m_cutConnection;
  const std::string m_invitation;
};

}  // namespace terminal
