/*
 * Turns a hero's quality, troop kind, rank or equipment slot into the picture, text or ID that
 * pages show, mostly with a fallback for unknown values.
 */
#include "hero/HeroLooks.h"

#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/SoldierCamp.h"
#include "core/Text.h"

static constexpr int kHighestRank = 11;

std::string_view Hero_Detail_GetQualityPartical(int quality) {
  // Awakened heroes share one effect, whatever their quality.
  constexpr std::string_view kAwakened = "UI_QualityEff_Orange.bin";
  constexpr Numbered<std::string_view, 13> kEffects{
      {"", "UI_QualityEff_green.bin", "UI_QualityEff_blue.bin", "UI_QualityEff_purple.bin", "UI_QualityEff_yellow.bin",
       "UI_QualityEff_red.bin", kAwakened, kAwakened, kAwakened, kAwakened, kAwakened, kAwakened, kAwakened}};
  return kEffects[quality];
}

std::string_view Hero_Hall_GetHeroTypeIcon(int troopKind) {
  const std::string_view icon = SoldierCamp_ArmyTypeIcon(troopKind);
  return icon.empty() ? SoldierCamp_ArmyTypeIcon(TROOP_INFANTRY) : icon;
}

// A rank out of range gets the icon of rank 0, while its name below is empty: 12 gives
// "icon_MilitaryRank_0.png" and "".
std::string Hero_Detail_GetSLGRankIcon(int rank) {
  return "icon_MilitaryRank_" + std::to_string(rank >= 0 && rank <= kHighestRank ? rank : 0) + ".png";
}
std::string Hero_Detail_GetSLGRankName(int rank) {
  return rank >= 0 && rank <= kHighestRank ? GetGameTextChar("LC_HERO_Hero_Rank_" + std::to_string(rank)) : "";
}

int Hero_Detail_GetTrainOpenLv() { return GetConstInt("Hero_Training_Open"); }

// In this list, `id` is the slot and `count` the equipment: an entry with id 3 and count 1201
// returns 1201 for place 3. Without an entry, the result is 0.
int Hero_Detail_GetEquipIDByPos(int heroID, int place) {
  for (const ItemCount& entry : GetItemList(GetGameData(DataFileHeroBase, heroID).GetChar("Equip")))
    if (entry.id == place) return static_cast<int>(entry.count);
  return 0;
}
