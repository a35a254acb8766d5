#include "UISystem/ListRows.h"

#include "host/Widget.h"

namespace {
// Returns the vector from a point of the row to the same point of the list's visible area. x and y are from 0 to 1.
zgame::Point Distance(const zgame::ListView& list, const zgame::Node& row, double x, double y) {
  const auto corner = [=](const zgame::Node& node) {
    const zgame::Size size = node.getContentSize();
    return node.convertToWorldSpace({size.width * x, size.height * y});
  };
  return corner(list) - corner(row);
}

// Compares a row with the visible area in one direction. `far` and `near` are the distances from the row's edges to those of
// the area. Distances below 0.001 are rounding errors.
ListItemView InView(double far, double near, int sideBelow, int sideAbove) {
  for (double* edge : {&far, &near})
    if (std::abs(*edge) < 1e-3) *edge = 0;
  if (far >= 0 && near <= 0) return {true};  // completely inside
  if (far > 0 && near > 0) return {false, sideBelow};
  if (far < 0 && near > 0) return {true};  // larger than the area, and covers it
  if (far < 0 && near < 0) return {false, sideAbove};
  return {};
}
}  // namespace

ListItemView Util_CheckItemIsInListVisibleView(const zgame::ListView& list, int index) {
  const zgame::Node row = list.getItem(index);
  if (!row) return {};
  return InView(Distance(list, row, 0, 1).y, Distance(list, row, 0, 0).y, ENUM_LIST_ITEM_ON_BOT, ENUM_LIST_ITEM_ON_TOP);
}

ListItemView Util_CheckItemIsInListVisibleViewVertical(const zgame::ListView& list, int index) {
  const zgame::Node row = list.getItem(index);
  if (!row) return {};
  return InView(Distance(list, row, 1, 0).x, Distance(list, row, 0, 0).x, ENUM_LIST_ITEM_ON_LFET, ENUM_LIST_ITEM_ON_RIGHT);
}
