/*
 * Finds where a line leaves a rectangle by testing it against one side after another.
 */
#include "UISystem/ScreenEdge.h"

#include <array>

using zgame::Point;

namespace {
std::optional<Point> Crossing(Point from, Point to, Point edge, Point edgeEnd) {
  const Point way = to - from, side = edgeEnd - edge, between = edge - from;
  const double turn = way.x * side.y - way.y * side.x;
  // Zero means that the lines are parallel or one has no length, so the divisions below would
  // fail.
  if (turn == 0) return {};
  // From (0,0) to (10,0) with an edge from (5,-5) to (5,5), both fractions are 0.5, which gives
  // (5,0).
  const double along = (between.x * side.y - between.y * side.x) / turn;
  const double aside = (between.x * way.y - between.y * way.x) / turn;
  if (along < 0 || along > 1 || aside < 0 || aside > 1) return {};
  return Point{from.x + way.x * along, from.y + way.y * along};
}
}  // namespace

// If the line crosses two edges, the first of these counts: left, upper, right, lower.
std::optional<Point> WayOutOf(Point low, Point high, Point from, Point to) {
  const std::array<Point, 5> corners{{low, {low.x, high.y}, high, {high.x, low.y}, low}};
  for (size_t i = 0; i + 1 < corners.size(); ++i)
    if (const auto crossing = Crossing(from, to, corners[i], corners[i + 1])) return crossing;
  return {};
}
