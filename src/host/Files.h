#pragma once
#include <functional>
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
// For a file that can't be read: it may be all that is left of an account, so it is renamed rather than overwritten.
void SetAsideLocalFile(std::string_view name);

// The account hangs on a few small files, so they are written twice. Reading takes the first of the two that is sound
// and sets a damaged one aside.
bool WriteLocalFileTwice(std::string_view text, const std::string& name);
std::string ReadSoundLocalFile(const std::string& name, const std::function<bool(const std::string& text)>& isSound);
}  // namespace CZGUtils

}  // namespace zgame
