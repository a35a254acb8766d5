/*
 * Stores a march line as its start plus an offset, so a line from (10, 5) to (4, 9) has a content
 * size of (-6, 4).
 */
#include "host/MarchLine.h"

#include "Enum/Zorder.h"
#include "host/GameLogic.h"

namespace zgame {

CMarchLine CMarchLine::create() { return CMarchLine(Node::create()); }

bool CMarchLine::InitMarchLint(Point start, Point end, Color color, int kind) const {
  setPosition(start);
  setContentSize(end.x - start.x, end.y - start.y);
  setColor(color);
  setIntUserData(kind);
  return bool(*this);
}

void CMarchLine::AddSelfInMap() const {
  CGameLogic::GetInstance().GetCurGameMapLevel().AddNode(*this, enMapZorder_MarchLine);
}

}  // namespace zgame
