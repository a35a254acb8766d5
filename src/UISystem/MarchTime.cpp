/*
 * Estimates travel times on the map from the straight-line distance between two tiles, and
 * prepares data for sending resources. The transport estimate reads its speed from the game
 * constants and passes it to the general march formula, whose milliseconds it turns into seconds.
 */
#include "UISystem/MarchTime.h"

#include <cmath>

#include "Enum/AccountKey.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"

int64_t CommUIFunc_calcMarchTimeBySpeed(int fromX, int fromY, int toX, int toY, double factor, double speed) {
  constexpr double kLeast = 0.1;
  const double tilesASecond = speed * factor / 100;
  const double distance = std::hypot(toX - fromX, toY - fromY);
  // 5 tiles at 10 tiles per second take 500 ms. A speed of 0 or less is replaced by kLeast, which
  // avoids a division by zero.
  const double time = std::floor(distance * 1000 / (tilesASecond > 0 ? tilesASecond : kLeast));
  const bool toRuins =
      zgame::CZGUtils::CheckIsOlympusMountainArea(toX, toY) || GetMapManager().CheckIsTempleTilePos(toX, toY);
  return static_cast<int64_t>(toRuins ? std::floor(time * RUIN_DELAY_PARAM) : time);
}

double ResourcesArriveIn(int x, int y) {
  const zgame::CAccountData& account = GetAccountData();
  const double faster = account.GetFloatParam(Account::TranResSpeedIncrease);
  const std::vector<std::string> speeds = Split(GetConstText("Special_March_Base_Speed"), '#');
  // The second entry counts: "5#8" gives 8.
  const double speed = speeds.size() < 2 ? 10 : ToNumber(speeds[1]);
  // Without a bonus, the factor is 1 %, not 100 %.
  return static_cast<double>(
             CommUIFunc_calcMarchTimeBySpeed(GetHome().x, GetHome().y, x, y, faster > 0 ? faster : 1, speed)) /
         1000;
}

std::vector<int> ResourcesBut(int resource) {
  std::vector<int> others{RES_FOOD, RES_WOOD, RES_IRON, RES_COIN};
  // std::erase returns how many elements it removed. RES_WOOD leaves three others, while
  // RES_DIAMOND removes nothing and gives an empty list.
  return std::erase(others, resource) ? others : std::vector<int>{};
}
