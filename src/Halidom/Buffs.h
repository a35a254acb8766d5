#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "host/DataManager.h"

// A bonus of a treasure or of a collection.
struct TreasureBuff {
  int id = 0;         // a row of DataFileCityAttributes
  double amount = 0;  // as shown to players: 1.5 for 1.5%
  bool percent = false;

  std::string name() const;
  std::string value(double times = 1) const;   // such as "1.5%"
  std::string exactValue(double times) const;  // such as "1.50%"
};
using TreasureBuffs = std::vector<TreasureBuff>;

// Reads a bonus from a table. entry: "id#amount"; kind: 1 for a percentage.
TreasureBuff Treasure_ReadBuff(std::string_view entry, std::string_view kind);

zgame::DataRow Treasure_LevelRow(int treasure, int level);
zgame::DataRow Treasure_StarRow(int treasure, int star);
// The bonuses of a treasure are those of its level, multiplied by the factor of its stars.
TreasureBuffs HalidomDetail_GetLevelBuff(int treasure, int level);
double HalidomDetail_GetStarBuff(int treasure, int star);

// Returns the sum of the bonuses of all treasures that the player owns and the filter shows.
TreasureBuffs Halidom_AddAllBuff();
