#include "host/SecureStore.h"

#include <sodium.h>

#include "host/Cjson.h"
#include "host/Files.h"

// The file: a nonce, then a JSON object of the secrets, encrypted and authenticated with the key file's key.

namespace zgame::SecureStore {
namespace {
constexpr const char* kStore = "Secrets";
constexpr const char* kKey = "Secrets.key";

const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string Key() {
  if (sodium_init() < 0) return "";
  std::string key = CZGUtils::ReadSoundLocalFile(
      kKey, [](const std::string& text) { return text.size() == crypto_secretbox_KEYBYTES; });
  if (!key.empty()) return key;
  key.resize(crypto_secretbox_KEYBYTES);
  crypto_secretbox_keygen(Bytes(key));
  return CZGUtils::WriteLocalFileTwice(key, kKey) ? key : "";
}

Cjson Load(const std::string& key) {
  Cjson secrets;
  CZGUtils::ReadSoundLocalFile(kStore, [&](const std::string& stored) {
    constexpr size_t overhead = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
    if (stored.size() < overhead) return false;
    std::string text(stored.size() - overhead, '\0');
    const size_t size = stored.size() - crypto_secretbox_NONCEBYTES;
    if (crypto_secretbox_open_easy(Bytes(text), Bytes(stored) + crypto_secretbox_NONCEBYTES, size, Bytes(stored), Bytes(key)))
      return false;
    secrets = Cjson::Create(text);
    return true;
  });
  return secrets ? secrets : Cjson::Create();
}
}  // namespace

std::string Get(std::string_view name) {
  const std::string key = Key();
  return key.empty() ? "" : Load(key).GetValueStr(name);
}

bool Set(const std::map<std::string, std::string>& values) {
  const std::string key = Key();
  if (key.empty()) return false;
  Cjson secrets = Load(key);
  for (const auto& [name, value] : values) secrets.SetValueStr(name, value);
  const std::string text = secrets.toString();
  std::string stored(crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES + text.size(), '\0');
  randombytes_buf(stored.data(), crypto_secretbox_NONCEBYTES);
  crypto_secretbox_easy(Bytes(stored) + crypto_secretbox_NONCEBYTES, Bytes(text), text.size(), Bytes(stored), Bytes(key));
  return CZGUtils::WriteLocalFileTwice(stored, kStore);
}

}  // namespace zgame::SecureStore
