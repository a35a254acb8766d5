#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace zgame {

// Returns the path of the game's own files, such as GameFolder("/data").
std::string GameFolder(std::string_view path = "");

// The directory for everything that the game stores on the device. Unless one is set, a fresh game creates a temporary one,
// which is deleted at the end of that game.
void SetWritableDirectory(const std::string& path);
std::string GetWritableDirectory();  // the caller adds the slash before a file name

// Whether a file of this name is in data/ or was downloaded.
bool IsFileExist(std::string_view name);

namespace CZGUtils {
// Names are relative to the writable directory and can't leave it. Missing folders are created. If writing fails, the old
// file stays unchanged.
bool WriteLocalFile(std::string_view text, std::string_view name);
std::string ReadLocalFile(std::string_view name);  // "" if the file is missing or can't be read

// For the few small files on which the account depends. Each is written twice, and the copy has a checksum. Reading returns
// the version that is correct and repairs the other one. If both are damaged, they are renamed, and the result is "", as for
// a missing file. If neither is correct but one of them can't be read at the moment, the result is nullopt. That file may be
// correct, so the caller must not overwrite it.
bool WriteLocalFileTwice(const std::string& text, const std::string& name);
std::optional<std::string> ReadSoundLocalFile(const std::string& name,
                                              const std::function<bool(const std::string& text)>& isSound);

// The last file that couldn't be read or written, and the reason, such as "/game/saves/GameRecord: Permission denied"
const std::string& GetFileProblem();
}  // namespace CZGUtils

}  // namespace zgame
