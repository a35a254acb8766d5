#pragma once
#include "host/Widget.h"

namespace zgame {

// A line between two points of the map. It goes with the map on which it lies.
class CMarchLine : public Node {
 public:
  ZGAME_WIDGET(CMarchLine, Node)
  bool InitMarchLint(Point start, Point end, Color color, int kind) const;  // a MARCH_; false without a line
  void AddSelfInMap() const;                                                // to the current one, if it isn't there yet
  Point GetStart() const { return getPosition(); }
  Point GetEnd() const { return GetStart() + Point{getContentSize().width, getContentSize().height}; }
};

}  // namespace zgame
