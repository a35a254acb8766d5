/*
 * Collects whatever input is ready into a buffer and hands it out one line per call, so a caller
 * can ask in each frame.
 */
#include "terminal/Lines.h"

#include <poll.h>
#include <unistd.h>

namespace terminal {

bool Lines::Read(std::string& line) {
  pollfd input{STDIN_FILENO, POLLIN, 0};
  while (!m_ended && m_read.find('\n') == std::string::npos && poll(&input, 1, 0) > 0) {
    char bytes[4096];
    const ssize_t count = read(STDIN_FILENO, bytes, sizeof bytes);
    if (count <= 0) m_ended = true;
    else m_read.append(bytes, count);
  }
  const size_t end = m_read.find('\n');
  if (end == std::string::npos && (!m_ended || m_read.empty())) return false;
  line = m_read.substr(0, end);
  // At npos, end + 1 would wrap to 0 and erase nothing, so the last line would repeat.
  m_read.erase(0, end == std::string::npos ? end : end + 1);
  return true;
}

}  // namespace terminal
