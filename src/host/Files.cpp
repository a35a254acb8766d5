#include "host/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "host/Kept.h"
#include "host/Log.h"
#include "host/ResourceDownload.h"

namespace zgame {
namespace {
namespace fs = std::filesystem;

constexpr const char* kCopy = ".copy";

struct TemporaryDirectory {
  std::string m_path = fs::temp_directory_path() / "game-XXXXXX";
  TemporaryDirectory() {
    if (!mkdtemp(m_path.data())) Fault("No temporary directory can be made");
  }
  ~TemporaryDirectory() {
    std::error_code ignored;
    fs::remove_all(m_path, ignored);
  }
};
struct Directory {
  std::string m_path;
  std::unique_ptr<TemporaryDirectory> m_temporary;
};
Kept<Directory>& State() {
  static Kept<Directory> directory;
  return directory;
}

// Empty for a name that would leave the directory.
fs::path Inside(std::string_view name) {
  const fs::path path(name);
  if (!path.empty() && path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end())
    return fs::path(GetWritableDirectory()) / path;
  Fault("No file of the game: " + std::string(name));
  return {};
}

bool WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    const ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    text.remove_prefix(static_cast<size_t>(written));
  }
  return fsync(file) == 0;
}

void FlushFolder(const fs::path& folder) {
  const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (handle < 0) return;
  fsync(handle);
  close(handle);
}
}  // namespace

void SetWritableDirectory(const std::string& path) {
  State()->m_path = path;
}

std::string GameFolder(std::string_view path) { return GAME_ROOT + std::string(path); }

std::string GetWritableDirectory() {
  if (!State()->m_path.empty()) return State()->m_path;
  if (!State()->m_temporary) State()->m_temporary = std::make_unique<TemporaryDirectory>();
  return State()->m_temporary->m_path;
}

bool IsFileExist(std::string_view name) {
  const fs::path file(name);
  return fs::exists(GetWritableDirectory() / (kResources / file)) || fs::exists(GameFolder("/data") / file);
}

bool CZGUtils::WriteLocalFile(std::string_view text, std::string_view name) {
  const fs::path path = Inside(name);
  if (path.empty()) return false;
  std::error_code error;
  fs::create_directories(path.parent_path(), error);
  const fs::path fresh = path.string() + ".new";
  const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  bool done = file >= 0 && WriteAll(file, text);
  if (file >= 0) done = close(file) == 0 && done;
  done = done && rename(fresh.c_str(), path.c_str()) == 0;
  if (!done) {
    Log("Writing " + std::string(name) + " failed: " + std::generic_category().message(errno));
    unlink(fresh.c_str());
    return false;
  }
  FlushFolder(path.parent_path());
  return true;
}

std::string CZGUtils::ReadLocalFile(std::string_view name) {
  std::ifstream file(Inside(name), std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

void CZGUtils::SetAsideLocalFile(std::string_view name) {
  const fs::path path = Inside(name);
  std::error_code error;
  if (path.empty() || !fs::exists(path, error)) return;
  fs::path aside;
  int count = 1;
  do {
    aside = path.string() + ".damaged" + std::to_string(count++);
  } while (fs::exists(aside, error));
  fs::rename(path, aside, error);
  Log(std::string(name) + " is damaged and was set aside" + (error ? ", which failed" : ""));
}

bool CZGUtils::WriteLocalFileTwice(std::string_view text, const std::string& name) {
  if (!WriteLocalFile(text, name)) return false;
  WriteLocalFile(text, name + kCopy);
  return true;
}

std::string CZGUtils::ReadSoundLocalFile(const std::string& name, const std::function<bool(const std::string&)>& isSound) {
  for (const std::string& file : {name, name + kCopy}) {
    std::string text = ReadLocalFile(file);
    if (isSound(text)) {
      if (file != name) WriteLocalFile(text, name);
      return text;
    }
    SetAsideLocalFile(file);
  }
  return "";
}

}  // namespace zgame
