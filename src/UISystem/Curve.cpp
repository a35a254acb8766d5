#include "UISystem/Curve.h"

#include <cmath>

zgame::Point Util_GetBezierCtrlPoint(zgame::Point start, zgame::Point end, double height, int direction) {
  const zgame::Point middle{(start.x + end.x) / 2, (start.y + end.y) / 2};
  if (direction == 90) return {middle.x + height, middle.y};
  if (direction == 270) return {middle.x - height, middle.y};
  const double x = end.x - start.x, y = end.y - start.y;
  if (direction % 180 == 0 || y == 0) return {middle.x, middle.y + height};
  // The control point lies beside the middle of the line, at a right angle to it.
  const bool left = direction < 90 || (direction > 180 && direction < 270);
  const double aside = (left ? -height : height) / std::hypot(1, x / y);
  return {middle.x + aside, middle.y - aside * x / y};
}
