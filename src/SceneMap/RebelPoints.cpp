/*
 * Works out how many points an attack on a monster costs this player.
 */
#include "SceneMap/RebelPoints.h"

#include <cmath>

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "host/AccountData.h"
#include "host/Log.h"

using zgame::Note;

int WorldMap_XerxesRPValue(int monsterId) {
  constexpr int kBeyondReach = 99999;
  const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, monsterId);
  if (!monster) return kBeyondReach;
  // Without the rounding, a float just above 0.8 would turn a cost of 5 into slightly more than 4,
  // which ceil raises to 5.
  const double factor = ZGRounding(GetAccountData().GetFloatParam(Account::RebelCostDecrease), 6);
  const bool counts = factor > 0 && monster.GetInt("CostEffect") != 1;
  // A cost of 6 with a factor of 0.8 gives 4.8, so 5 points.
  return static_cast<int>(std::ceil(monster.GetInt("CostReBelPoint") * (counts ? factor : 1)));
}

void worldmap_RebelPointChgRefresh(int) { Note(__func__); }
