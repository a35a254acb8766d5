#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "host/DataManager.h"

// What treasures give.
struct TreasureBuff {
  int id = 0;         // of DataFileCityAttributes
  double amount = 0;  // as players read it: 1.5 of 1.5%
  bool percent = false;

  std::string name() const;
  std::string value(double times = 1) const;   // "1.5%"
  std::string exactValue(double times) const;  // "1.50%"
};
using TreasureBuffs = std::vector<TreasureBuff>;

// Tables have them as "id#amount", and the kind of each in another column.
TreasureBuff Treasure_ReadBuff(std::string_view entry, std::string_view kind);

zgame::DataRow Treasure_LevelRow(int treasure, int level);
zgame::DataRow Treasure_StarRow(int treasure, int star);
// A treasure gives the buffs of its level, times the factor of its stars.
TreasureBuffs HalidomDetail_GetLevelBuff(int treasure, int level);
double HalidomDetail_GetStarBuff(int treasure, int star);

// What the treasures shown give together, each buff once.
TreasureBuffs Halidom_AddAllBuff();
