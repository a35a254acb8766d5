#include "practice/Secrets.h"

#include <sodium.h>

#include <array>
#include <stdexcept>

namespace practice {
namespace {
// These values hash a password in a few milliseconds. The game on the same thread waits for it.
constexpr size_t kWork = 2, kMemory = 1 << 21;

void InitSodium() {
  if (sodium_init() < 0) throw std::runtime_error("The encryption library can't be initialized");
}
}  // namespace

std::string NewSecret() {
  InitSodium();
  std::array<unsigned char, 16> bytes;
  randombytes_buf(bytes.data(), bytes.size());
  std::string text(bytes.size() * 2 + 1, '\0');
  sodium_bin2hex(text.data(), text.size(), bytes.data(), bytes.size());
  text.pop_back();
  return text;
}

std::string Hashed(const std::string& password) {
  InitSodium();
  std::array<char, crypto_pwhash_STRBYTES> hashed;
  if (crypto_pwhash_str(hashed.data(), password.data(), password.size(), kWork, kMemory))
    throw std::runtime_error("There is too little memory to hash a password");
  return hashed.data();
}

bool IsRight(const std::string& password, const std::string& hashed) {
  return crypto_pwhash_str_verify(hashed.c_str(), password.data(), password.size()) == 0;
}

}  // namespace practice
