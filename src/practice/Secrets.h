#pragma once
#include <string>

namespace practice {

std::string NewSecret();  // that nobody guesses: a login's token, a guest's password

// What is kept of a password tells only whether it is the right one.
std::string Hashed(const std::string& password);
bool IsRight(const std::string& password, const std::string& hashed);

}  // namespace practice
