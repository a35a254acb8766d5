#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace zgame {

// Where the game's own files lie: GameFolder("/data").
std::string GameFolder(std::string_view path = "");

// Everything that the game keeps on the device lies in one directory. Unless one is set, a fresh game gets a temporary
// one that ends with it.
void SetWritableDirectory(const std::string& path);
std::string GetWritableDirectory();  // without a slash at its end

// Whether the game has this file among its own or among those that it has fetched.
bool IsFileExist(std::string_view name);

namespace CZGUtils {
// Names are relative to the writable directory and cannot leave it; folders are made as needed.
// A file is written whole or not at all: whatever happens meanwhile, the old or the new one is there.
bool WriteLocalFile(std::string_view text, std::string_view name);
std::string ReadLocalFile(std::string_view name);  // "" when missing

// The account hangs on a few small files, so they are written twice, the copy with a checksum. Reading takes the one that
// is sound and mends the other. Where neither is, both are renamed and the answer is "", as without a file.
// Nothing is answered while a file can't be read: it isn't damaged, and nothing may take its place.
bool WriteLocalFileTwice(const std::string& text, const std::string& name);
std::optional<std::string> ReadSoundLocalFile(const std::string& name,
                                              const std::function<bool(const std::string& text)>& isSound);

// The last file that couldn't be read or written, and why: "/saves/GameRecord: Permission denied"
const std::string& GetFileProblem();
}  // namespace CZGUtils

}  // namespace zgame
