/*
 * Collects three lists of lines in memory (log, faults and notes) and copies log lines to a file
 * once SetLogFile has opened one. Fault goes through Log, so a fault reaches the fault list, the
 * log and the file, while a note stays in its own list. The getters return references to the live
 * lists, so a later call can change or shorten what a caller holds.
 */
#include "host/Log.h"

#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "host/Kept.h"

namespace zgame {
namespace {
constexpr size_t kLinesKept = 10000;

struct Lines {
  std::vector<std::string> m_log, m_faults, m_notes;
};
Kept<Lines>& State() {
  static Kept<Lines> lines;
  return lines;
}

// The log file, which only its owner can read. A full file is renamed, and replaces the previous full one.
class File {
 public:
  void Open(const std::string& path) {
    m_path = path;
    m_file.close();
    m_file.clear();
    // The mask gives a new file mode 0600 from the moment it exists; permissions() below does the
    // same for an older file. It applies to the whole process, so it is restored right after
    // opening.
    const mode_t mask = umask(S_IRWXG | S_IRWXO);
    m_file.open(path, std::ios::app);
    umask(mask);
    std::error_code error;
    std::filesystem::permissions(path, std::filesystem::perms(S_IRUSR | S_IWUSR), error);
  }
  void Write(std::string_view line) {
    constexpr std::streamoff kFull = 1 << 20;
    if (!m_file.is_open()) return;
    m_file.clear();  // a full disk may have space again
    m_file << line << std::endl;
    // If the rename fails, Open appends to the same full file, and the next line tries again.
    if (m_file.tellp() < kFull) return;
    m_file.close();
    std::error_code error;
    std::filesystem::rename(m_path, m_path + ".old", error);
    Open(m_path);
  }

 private:
  std::string m_path;
  std::ofstream m_file;
};
File& LogFile() {
  static File file;
  return file;
}

void Add(std::vector<std::string>& lines, std::string_view line) {
  // Drops the older half in one go: at 10000 lines, 5000 are erased, and the new line makes 5001.
  if (lines.size() >= kLinesKept) lines.erase(lines.begin(), lines.begin() + kLinesKept / 2);
  lines.emplace_back(line);
}
}  // namespace

void Log(std::string_view line) {
  Add(State()->m_log, line);
  LogFile().Write(line);
}

void Fault(std::string_view line) {
  Add(State()->m_faults, line);
  Log("FAULT " + std::string(line));
}

void Note(std::string_view line) { Add(State()->m_notes, line); }

void SetLogFile(const std::string& path) {
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
  LogFile().Open(path);
}

const std::vector<std::string>& LogLines() { return State()->m_log; }
const std::vector<std::string>& Faults() { return State()->m_faults; }
const std::vector<std::string>& Notes() { return State()->m_notes; }
void ClearFaults() { State()->m_faults.clear(); }

}  // namespace zgame
