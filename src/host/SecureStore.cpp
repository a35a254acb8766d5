#include "host/SecureStore.h"

#include <sodium.h>

#include "host/Files.h"

// The file contains a nonce, then a JSON object with all values, encrypted and authenticated with the key from the key file.

namespace zgame::SecureStore {
namespace {
constexpr const char* kStoreFile = "Secrets";
constexpr const char* kKeyFile = "Secrets.key";

const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// Returns nullopt while the key can't be read or written. Creates a key only if no key file contains a valid one: without
// the old key, the stored values are lost.
std::optional<std::string> ReadOrCreateKey() {
  if (sodium_init() < 0) return {};
  std::optional<std::string> key = CZGUtils::ReadSoundLocalFile(
      kKeyFile, [](const std::string& text) { return text.size() == crypto_secretbox_KEYBYTES; });
  if (!key || !key->empty()) return key;
  key->resize(crypto_secretbox_KEYBYTES);
  crypto_secretbox_keygen(Bytes(*key));
  return CZGUtils::WriteLocalFileTwice(*key, kKeyFile) ? key : std::nullopt;
}

Cjson Load(const std::string& key) {
  Cjson secrets;
  const std::optional<std::string> found = CZGUtils::ReadSoundLocalFile(kStoreFile, [&](const std::string& stored) {
    constexpr size_t overhead = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
    if (stored.size() < overhead) return false;
    std::string text(stored.size() - overhead, '\0');
    const size_t size = stored.size() - crypto_secretbox_NONCEBYTES;
    if (crypto_secretbox_open_easy(Bytes(text), Bytes(stored) + crypto_secretbox_NONCEBYTES, size, Bytes(stored),
                                   Bytes(key)))
      return false;
    secrets = Cjson::Create(text);
    return true;
  });
  return found && !secrets ? Cjson::Create() : secrets;
}
}  // namespace

Cjson Read() {
  const std::optional<std::string> key = ReadOrCreateKey();
  return key ? Load(*key) : Cjson();
}

bool Set(const std::map<std::string, std::string>& values) {
  const std::optional<std::string> key = ReadOrCreateKey();
  Cjson secrets = key ? Load(*key) : Cjson();
  if (!secrets) return false;
  for (const auto& [name, value] : values) secrets.SetValueStr(name, value);
  const std::string text = secrets.toString();
  std::string stored(crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES + text.size(), '\0');
  randombytes_buf(stored.data(), crypto_secretbox_NONCEBYTES);
  crypto_secretbox_easy(Bytes(stored) + crypto_secretbox_NONCEBYTES, Bytes(text), text.size(), Bytes(stored), Bytes(*key));
  return CZGUtils::WriteLocalFileTwice(stored, kStoreFile);
}

}  // namespace zgame::SecureStore
