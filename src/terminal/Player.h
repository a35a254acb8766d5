#pragma once
#include <functional>
#include <string>

namespace terminal {

// What a player types, a line each:
//   tap WHAT          touches a control: its tag ("16") or the beginning of its caption; "Use#2" is the second "Use"
//   type TAG TEXT     writes into an edit box
//   back              the device's back key
//   wait SECONDS      lets the game run
//   wait UI/PAGE      until that page is open
//   wait TEXT         until the text shows
//   cut               cuts the connection to the practice server
//   quit
struct Outcome {
  bool done = true;       // false: ask again next frame
  std::string complaint;  // why it can't be done
  bool quit = false;
};

class Player {
 public:
  // patience: seconds of play until what is touched must have appeared.
  Player(double patience, std::function<void()> cutConnection)
      : m_patience(patience), m_cutConnection(std::move(cutConnection)) {}
  // One try at a line; seconds tells how long it has been tried.
  Outcome Do(const std::string& line, double seconds);

 private:
  const double m_patience;
  std::function<void()> m_cutConnection;
};

}  // namespace terminal
