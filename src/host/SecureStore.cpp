#include "host/SecureStore.h"

#include <sodium.h>

#include <filesystem>

#include "host/Cjson.h"
#include "host/Files.h"
#include "host/Log.h"

// The file: a nonce, then a JSON object of the secrets, encrypted and authenticated with the key file's key.

namespace zgame::SecureStore {
namespace {
namespace fs = std::filesystem;
constexpr const char* kStore = "Secrets";
constexpr const char* kKey = "Secrets.key";

const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// What can't be read is kept: it may be all that is left of an account.
void SetAside(const std::string& name) {
  const std::string path = GetWritableDirectory() + "/" + name;
  std::error_code error;
  if (!fs::exists(path, error)) return;
  int count = 1;
  while (fs::exists(path + ".damaged" + std::to_string(count), error)) ++count;
  fs::rename(path, path + ".damaged" + std::to_string(count), error);
  Log(name + " is damaged and was set aside" + (error ? ", which failed" : ""));
}

std::string Key() {
  if (sodium_init() < 0) return "";
  std::string key = CZGUtils::ReadLocalFile(kKey);
  if (key.size() == crypto_secretbox_KEYBYTES) return key;
  SetAside(kKey);
  key.resize(crypto_secretbox_KEYBYTES);
  crypto_secretbox_keygen(Bytes(key));
  return CZGUtils::WriteLocalFile(key, kKey) ? key : "";
}

Cjson Load(const std::string& key) {
  const std::string stored = CZGUtils::ReadLocalFile(kStore);
  constexpr size_t overhead = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
  if (stored.size() >= overhead) {
    std::string text(stored.size() - overhead, '\0');
    const size_t size = stored.size() - crypto_secretbox_NONCEBYTES;
    if (!crypto_secretbox_open_easy(Bytes(text), Bytes(stored) + crypto_secretbox_NONCEBYTES, size, Bytes(stored), Bytes(key)))
      return Cjson::Create(text);
  }
  SetAside(kStore);
  return Cjson::Create();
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
  return CZGUtils::WriteLocalFile(stored, kStore);
}

}  // namespace zgame::SecureStore
