#pragma once
#include <functional>
#include <string>

#include "terminal/Screen.h"

namespace terminal {

// The result of a command that a player has typed, or that a play script contains. The command "help" explains those for
// players.
struct Outcome {
  bool done = true;       // false: try again in the next frame
  std::string complaint;  // why the command failed
  std::string answer;
  bool quit = false;
};

class Player {
 public:
  // patience: seconds until a control must have appeared. invitation: tells how another player can join.
  Player(Screen& screen, double patience, std::function<void()> cutConnection, std::string invitation = {})
      : m_screen(screen),
        m_patience(patience),
        m_cutConnection(std::move(cutConnection)),
        m_invitation(std::move(invitation)) {}
  // Tries a command once. seen: the controls when the player began to type; numbers refer to them. seconds: time since the
  // first try.
  Outcome Do(const std::string& line, const std::vector<Target>& seen, double seconds);

 private:
  bool IsName(std::string what, const std::vector<Target>& seen) const;
  Outcome Touch(const std::string& what, const std::string* typed, const std::vector<Target>& seen, double seconds);

  Screen& m_screen;
  const double m_patience;
  double m_arrives = 0;  // when the map shows the tile of the command, in seconds since the command's first try
  std::function<void()> m_cutConnection;
  const std::string m_invitation;
};

}  // namespace terminal
