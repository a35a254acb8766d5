#include "UISystem/MarchTime.h"

#include <cmath>

#include "Enum/March.h"
#include "core/Host.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"

int64_t CommUIFunc_calcMarchTimeBySpeed(int fromX, int fromY, int toX, int toY, double factor, double speed) {
  constexpr double kLeast = 0.1;
  const double tilesASecond = speed * factor / 100;
  const double distance = std::hypot(toX - fromX, toY - fromY);
  const double time = std::floor(distance * 1000 / (tilesASecond > 0 ? tilesASecond : kLeast));
  const bool toRuins =
      zgame::CZGUtils::CheckIsOlympusMountainArea(toX, toY) || GetMapManager().CheckIsTempleTilePos(toX, toY);
  return static_cast<int64_t>(toRuins ? std::floor(time * RUIN_DELAY_PARAM) : time);
}
