#pragma once
#include <map>
#include <string>
#include <string_view>

namespace zgame {

// Passwords, sign-in tokens and receipts, encrypted in the writable directory with a key that only this user can read.
namespace SecureStore {
std::string Get(std::string_view key);  // "" when never set
// Written together, whole or not at all; keys not named keep their values.
bool Set(const std::map<std::string, std::string>& values);
}  // namespace SecureStore

}  // namespace zgame
