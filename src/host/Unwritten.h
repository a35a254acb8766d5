#pragma once
#include <string>
#include <vector>

#include "host/Widget.h"

namespace zgame {

// Where a control stands, the same for each row of a list: "UI/Hero_Hall/List/Row/Icon".
std::string PlaceOf(const Node& node);

// What the player sees now and should never read, each with its place: the key of a text, a placeholder that nothing has
// filled, half a value, a gap where a word is missing, a heading without words. Tests and played scripts fail on it.
std::vector<std::string> FindUnwritten();

}  // namespace zgame
