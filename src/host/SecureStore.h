#pragma once
#include <map>
#include <string>

#include "host/Cjson.h"

namespace zgame {

// Passwords, sign-in tokens and receipts, encrypted in the writable directory with a key that only this user can read.
namespace SecureStore {
Cjson Read();  // by name; empty while the store can't be read, though it may hold some
// Written together, whole or not at all; keys not named keep their values.
bool Set(const std::map<std::string, std::string>& values);
}  // namespace SecureStore

}  // namespace zgame
