#pragma once
#include <map>

// The farmers of the trading post produce resources.
namespace practice {
struct Role;
std::map<int, int> FarmersAtWork(Role& role);  // number of farmers, by resource
}  // namespace practice
