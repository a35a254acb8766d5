#pragma once
#include <optional>

#include "host/Geometry.h"

// Where the straight way to something out of view leaves a rectangle of the screen: a mark stands there and points at it.
// None while it is in view.
std::optional<zgame::Point> WayOutOf(zgame::Point low, zgame::Point high, zgame::Point from, zgame::Point to);
