#pragma once
#include <string>

#include "host/Widget.h"

namespace terminal {

// What the player sees now: the map's places, the open pages by name, the top one whole.
std::string Show();

// A control that a finger could reach, by its tag or by the beginning of its caption. "16#2" is the second one with tag
// 16: the rows of a list bear the same tags. The top page is searched first, the map last.
zgame::Node FindControl(const std::string& what);

bool IsPageOpen(const std::string& name);
bool IsTextShown(const std::string& text);

}  // namespace terminal
