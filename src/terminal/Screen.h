#pragma once
#include <string>

#include "host/Widget.h"

namespace terminal {

// What the player sees now: the map's places, the open pages by name, the top one whole.
std::string Show();

// The control that a finger reaches, by its tag or by the beginning of its caption; none when it is covered or not there.
// "Use#2" is the second one that is called so. The top page is searched first, the map last.
zgame::Node FindControl(const std::string& what);

bool IsPageOpen(const std::string& name);
bool IsTextShown(const std::string& text);

}  // namespace terminal
