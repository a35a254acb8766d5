#pragma once
#include "host/Geometry.h"

// The point that bends a flight from start to end: that far beside its middle, on the side where the direction (in
// degrees, 0 is up, 90 to the right) leads.
zgame::Point Util_GetBezierCtrlPoint(zgame::Point start, zgame::Point end, double height, int direction);
