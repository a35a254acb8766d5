#pragma once
#include "host/Geometry.h"

// Returns the control point for a curved flight from start to end. It is `height` away from the middle of the line.
// `direction` chooses the side, in degrees: 0 and 180 are up, 90 is right, 270 is left. Other values bend the line at a
// right angle, to the left for 1 to 89 and 181 to 269, else to the right. Horizontal lines then bend up.
zgame::Point Util_GetBezierCtrlPoint(zgame::Point start, zgame::Point end, double height, int direction);
