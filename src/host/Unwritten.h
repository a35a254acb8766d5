#pragma once
#include <string>
#include <vector>

#include "host/Widget.h"

namespace zgame {

// Returns the path of a control, such as "UI/Hero_Hall/BGLayout/Heroes/Own/Portrait". It is the same for each row of a list.
std::string PlaceOf(const Node& node);

// Finds unfinished texts on the screen, with the paths of their controls: text keys, placeholders and values that weren't
// filled in, gaps where a word is missing, and headings without text or rows. Tests and play scripts fail if there are any.
std::vector<std::string> FindUnwritten();

}  // namespace zgame
