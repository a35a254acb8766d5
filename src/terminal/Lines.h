#pragma once
#include <string>

namespace terminal {

// Reads lines from the standard input without waiting for them.
class Lines {
 public:
  bool Read(std::string& line);
  bool HasEnded() const { return m_ended && m_read.empty(); }

 private:
  std::string m_read;
  bool m_ended = false;
};

}  // namespace terminal
