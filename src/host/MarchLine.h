#pragma once
#include "host/Widget.h"

namespace zgame {

// A line between two points of the map. It is removed together with the map.
class CMarchLine : public Node {
 public:
  ZGAME_WIDGET(CMarchLine, Node)
  bool InitMarchLint(Point start, Point end, Color color, int kind) const;  // kind: MARCH_...; false: the handle is empty
  void AddSelfInMap() const;                                                // adds the line to the current map
  Point GetStart() const { return getPosition(); }
  Point GetEnd() const { return GetStart() + Point{getContentSize().width, getContentSize().height}; }
};

}  // namespace zgame
