#pragma once
#include <optional>

#include "host/Geometry.h"

// Returns the point where the line from `from` to `to` crosses the edge of a rectangle on the screen, for a mark that points
// to something out of view. Returns nothing if it doesn't cross the edge.
std::optional<zgame::Point> WayOutOf(zgame::Point low, zgame::Point high, zgame::Point from, zgame::Point to);
