#pragma once
#include <string_view>

#include "host/Widget.h"

// Draws the eye to a control, until its actions are stopped.
void Util_EaseBounceOut(zgame::Node node);

// The banner of something that has just been completed.
void Util_BuildingComplete(std::string_view text, std::string_view icon);
