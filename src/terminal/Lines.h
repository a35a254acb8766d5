#pragma once
#include <string>

namespace terminal {

// Lines that come through a pipe, each as soon as it is there.
class Lines {
 public:
  bool Read(std::string& line);
  bool HasEnded() const { return m_ended && m_read.empty(); }

 private:
  std::string m_read;
  bool m_ended = false;
};

}  // namespace terminal
