#include "host/Log.h"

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
std::ofstream& File() {
  static std::ofstream file;
  return file;
}

void Add(std::vector<std::string>& lines, std::string_view line) {
  if (lines.size() >= kLinesKept) lines.erase(lines.begin(), lines.begin() + kLinesKept / 2);
  lines.emplace_back(line);
}
}  // namespace

void Log(std::string_view line) {
  Add(State()->m_log, line);
  if (File().is_open()) File() << line << std::endl;
}

void Fault(std::string_view line) {
  Add(State()->m_faults, line);
  Log("FAULT " + std::string(line));
}

void Note(std::string_view line) { Add(State()->m_notes, line); }

void SetLogFile(const std::string& path) {
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
  File().open(path, std::ios::app);
}

const std::vector<std::string>& LogLines() { return State()->m_log; }
const std::vector<std::string>& Faults() { return State()->m_faults; }
const std::vector<std::string>& Notes() { return State()->m_notes; }
void ClearFaults() { State()->m_faults.clear(); }

}  // namespace zgame
