/*
 * Turns table rows into bonuses and adds them up. The row for a treasure's level gives the
 * amounts, the row for its stars gives one factor for all of them, and the total multiplies the
 * two for each listed treasure.
 */
#include "Halidom/Buffs.h"

#include "Enum/DataFile.h"
#include "Halidom/Lists.h"
#include "Halidom/Treasures.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"

namespace {
// Row numbers are computed from this: treasure 3 at level 5 is row 65, and with 5 stars it is row
// 66 of the star table. Levels 1 to 20 and stars 0 to 19 keep the rows of two treasures apart.
constexpr int kRowsPerTreasure = 20;
constexpr double kHundredths = 100;  // percentages are stored in hundredths
}  // namespace

std::string TreasureBuff::name() const { return GetGameTextChar(GetGameData(DataFileCityAttributes, id).GetChar("Desc")); }
std::string TreasureBuff::value(double times) const { return ToText(amount * times) + (percent ? "%" : ""); }
std::string TreasureBuff::exactValue(double times) const {
  char text[32];
  std::snprintf(text, sizeof text, "%.2f", amount * times);
  return text + std::string(percent ? "%" : "");
}

// "7#150" gives attribute 7 an amount of 1.5 if the kind is 1, and 150 otherwise. Without a second
// field, the amount is 0.
TreasureBuff Treasure_ReadBuff(std::string_view entry, std::string_view kind) {
  const std::vector<std::string> fields = Split(entry, '#');
  const double stored = fields.size() > 1 ? ToNumber(fields[1]) : 0;
  const bool percent = ToInt(kind) == 1;
  return {ToInt(fields[0]), percent ? stored / kHundredths : stored, percent};
}

zgame::DataRow Treasure_LevelRow(int treasure, int level) {
  return GetGameData(DataFileTreasureLevel, treasure * kRowsPerTreasure + level);
}
zgame::DataRow Treasure_StarRow(int treasure, int star) {  // the first row is for no stars
  return GetGameData(DataFileTreasureStar, treasure * kRowsPerTreasure + star + 1);
}

TreasureBuffs HalidomDetail_GetLevelBuff(int treasure, int level) {
  const zgame::DataRow row = Treasure_LevelRow(treasure, level);
  std::vector<std::string> kinds = Split(row.GetChar("Type"), '#');
  // Pads the list so that kinds[i] exists for all three parameters.
  kinds.resize(3);
  TreasureBuffs buffs;
  for (int i = 0; i < 3; ++i) {
    const std::string& entry = row.GetChar("Param" + std::to_string(i + 1));
    if (!entry.empty()) buffs.push_back(Treasure_ReadBuff(entry, kinds[i]));
  }
  return buffs;
}

double HalidomDetail_GetStarBuff(int treasure, int star) {
  return ToNumber(Treasure_StarRow(treasure, star).GetChar("Star_Buff"));
}

TreasureBuffs Halidom_AddAllBuff() {
  TreasureBuffs sums;
  for (const int id : Halidom_GetOwnList()) {
    const Treasure treasure = Treasure_Get(id);
    const double times = HalidomDetail_GetStarBuff(id, treasure.star);
    for (const TreasureBuff& buff : HalidomDetail_GetLevelBuff(id, treasure.level)) {
      // There is one sum for each attribute: 1.5 with factor 2 and 1 with factor 1 add up to 4.
      auto sum = std::ranges::find(sums, buff.id, &TreasureBuff::id);
      // Inserting may move the elements, so `sum` must be set to the returned iterator before it
      // is used.
      if (sum == sums.end()) sum = sums.insert(sum, {buff.id, 0, buff.percent});
      sum->amount += buff.amount * times;
    }
  }
  return sums;
}
