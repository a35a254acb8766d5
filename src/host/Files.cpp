#include "host/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "host/Digest.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/ResourceDownload.h"

namespace zgame {
namespace {
namespace fs = std::filesystem;

constexpr const char* kCopySuffix = ".copy";
constexpr size_t kChecksumLength = 32;  // hex digits at the end of the copy

struct TemporaryDirectory {
  std::string m_path = fs::temp_directory_path() / "game-XXXXXX";
  TemporaryDirectory() {
    if (!mkdtemp(m_path.data())) Fault("A temporary directory can't be created");
  }
  ~TemporaryDirectory() {
    std::error_code ignored;
    fs::remove_all(m_path, ignored);
  }
};
struct Directory {
  std::string m_path;
  std::unique_ptr<TemporaryDirectory> m_temporary;
  std::string m_problem;
};
Kept<Directory>& State() {
  static Kept<Directory> directory;
  return directory;
}

// Returns the path of a file in the writable directory. Empty if the name isn't valid or would leave the directory.
fs::path WritablePath(std::string_view name) {
  const fs::path path(name);
  if (!path.empty() && path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end())
    return fs::path(GetWritableDirectory()) / path;
  Fault("Invalid name for a file in the writable directory: " + std::string(name));
  return {};
}

void ReportProblem(const char* what, const fs::path& path) {
  State()->m_problem = path.string() + ": " + std::generic_category().message(errno);
  Log(what + (" failed: " + State()->m_problem));
}

// Returns "" if the file doesn't exist, and nullopt if it can't be read.
std::optional<std::string> Read(const fs::path& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0 && errno == ENOENT) return "";
  std::string text;
  char chunk[1 << 16];
  ssize_t size = -1;
  while (file >= 0 && (size = read(file, chunk, sizeof chunk)) != 0) {
    if (size > 0) text.append(chunk, static_cast<size_t>(size));
    else if (errno != EINTR) break;
  }
  if (size < 0) ReportProblem("Reading", path);
  if (file >= 0) close(file);
  return size < 0 ? std::nullopt : std::optional(std::move(text));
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

// Renames a damaged file. It isn't overwritten, because it may be all that is left of an account.
void RenameDamagedFile(const std::string& name) {
  const fs::path path = WritablePath(name);
  std::error_code error;
  if (!fs::exists(path, error)) return;
  fs::path aside;
  int count = 1;
  do {
    aside = path.string() + ".damaged" + std::to_string(count++);
  } while (fs::exists(aside, error));
  fs::rename(path, aside, error);
  Log(name + " is damaged. " + (error ? "Renaming it failed" : "It was renamed to " + aside.filename().string()));
}

void FlushFolder(const fs::path& folder) {
  const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (handle < 0) return;
  fsync(handle);
  close(handle);
}
}  // namespace

void SetWritableDirectory(const std::string& path) { State()->m_path = path; }

std::string GameFolder(std::string_view path) { return GAME_ROOT + std::string(path); }

std::string GetWritableDirectory() {
  if (!State()->m_path.empty()) return State()->m_path;
  if (!State()->m_temporary) State()->m_temporary = std::make_unique<TemporaryDirectory>();
  return State()->m_temporary->m_path;
}

bool IsFileExist(std::string_view name) {
  const fs::path file(name);
  std::error_code error;
  return fs::exists(GetWritableDirectory() / (kResources / file), error) || fs::exists(GameFolder("/data") / file, error);
}

bool CZGUtils::WriteLocalFile(std::string_view text, std::string_view name) {
  const fs::path path = WritablePath(name);
  if (path.empty()) return false;
  std::error_code error;
  fs::create_directories(path.parent_path(), error);
  const fs::path fresh = path.string() + ".new";
  const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  bool done = file >= 0 && WriteAll(file, text);
  if (file >= 0) done = close(file) == 0 && done;
  done = done && rename(fresh.c_str(), path.c_str()) == 0;
  if (!done) {
    ReportProblem("Writing", path);
    unlink(fresh.c_str());
    return false;
  }
  FlushFolder(path.parent_path());
  return true;
}

std::string CZGUtils::ReadLocalFile(std::string_view name) { return Read(WritablePath(name)).value_or(""); }

// The copy is written first, and its checksum tells whether it is complete. So the file is never newer than the copy, and if
// they differ, a complete copy is right.
bool CZGUtils::WriteLocalFileTwice(const std::string& text, const std::string& name) {
  return WriteLocalFile(text + Md5(text), name + kCopySuffix) && WriteLocalFile(text, name);
}

std::optional<std::string> CZGUtils::ReadSoundLocalFile(const std::string& name,
                                                        const std::function<bool(const std::string&)>& isSound) {
  const std::optional<std::string> copy = Read(WritablePath(name + kCopySuffix)), file = Read(WritablePath(name));
  if (copy && copy->size() >= kChecksumLength) {
    const std::string text = copy->substr(0, copy->size() - kChecksumLength);
    if (copy->substr(text.size()) == Md5(text) && isSound(text)) {
      if (file && *file != text) {
        RenameDamagedFile(name);
        WriteLocalFile(text, name);
      }
      return text;
    }
  }
  // The copy is missing, damaged, or from an older version that wrote no checksum.
  for (const std::optional<std::string>& text : {file, copy}) {
    if (!text || !isSound(*text)) continue;
    if (file && copy) WriteLocalFileTwice(*text, name);
    return text;
  }
  if (!file || !copy) return {};
  RenameDamagedFile(name);
  RenameDamagedFile(name + kCopySuffix);
  return "";
}

const std::string& CZGUtils::GetFileProblem() { return State()->m_problem; }

}  // namespace zgame
