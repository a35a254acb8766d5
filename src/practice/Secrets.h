#pragma once
#include <string>

// Login tokens and passwords.
namespace practice {

std::string NewSecret();  // for login tokens and passwords of guests

// Passwords are only stored as hashes. These can check a password, but not reveal it.
std::string Hashed(const std::string& password);
bool IsRight(const std::string& password, const std::string& hashed);

}  // namespace practice
