#pragma once
#include <map>
#include <string>

#include "host/Cjson.h"

namespace zgame {

// Stores secrets such as passwords, login tokens and receipts in the writable directory. They are encrypted with a key from
// a file that only the current user of the device can read.
namespace SecureStore {
Cjson Read();  // all values by name; {} if there are none, null while the store can't be read
// Stores all given values together, or none of them. Other stored values stay.
bool Set(const std::map<std::string, std::string>& values);
}  // namespace SecureStore

}  // namespace zgame
