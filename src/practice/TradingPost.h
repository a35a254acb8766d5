#pragma once
#include <map>

namespace practice {
struct Role;
std::map<int, int> FarmersAtWork(Role& role);  // by the resource that they make
}  // namespace practice
