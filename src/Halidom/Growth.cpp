/*
 * Decides how far a treasure can grow and whether the player has the items for the next step.
 * Limits come from constants by quality, and costs from the table row of the level or star to be
 * reached. The functions just calculate and change nothing, so pages can call them on each
 * refresh.
 */
#include "Halidom/Growth.h"

#include "Halidom/Buffs.h"
#include "core/City.h"
#include "core/Numbered.h"

namespace {
std::string_view LevelCapsOf(int quality) {
  // Qualities other than 3, 4 and 5 share the last key.
  switch (quality) {
    case 3: return "Lan_Halidom_Star_MaxLv";
    case 4: return "Zi_Halidom_Star_MaxLv";
    case 5: return "Cheng_Halidom_Star_MaxLv";
    default: return "Hong_Halidom_Star_MaxLv";
  }
}
// A limit of 0 counts as not set and is replaced by `none`.
int OrElse(int limit, int none) { return limit ? limit : none; }
bool Owns(const ItemCount& cost) { return Util_GetItemCount(cost.id) >= cost.count; }
}  // namespace

int Treasure_MaxStar(int quality) { return GetConstLimit("Halidom_Max_Star", quality); }
int Treasure_MaxBlessing(int quality) { return GetConstLimit("Halidom_Max_BlessingStar", quality); }
int Treasure_ExchangeRate(int quality) { return GetConstLimit("Halidom_Universal_Exchange", quality); }

int Treasure_LevelCap(int quality, int star) { return GetConstLimit(LevelCapsOf(quality), star, true); }
int Treasure_LevelCap(const Treasure& treasure) {
  // Blessings don't raise the cap: with kStars at 5, a treasure with 7 stars has the cap of star
  // 5.
  return OrElse(Treasure_LevelCap(treasure.quality(), std::min(treasure.star, kStars)), 100);
}
TreasureLimits Halidom_SetMaxBuff(const zgame::DataRow& treasure) {
  // The level cap depends on the star, so the highest star has to be settled first.
  const int quality = treasure.GetInt("Type"), star = OrElse(Treasure_MaxStar(quality), 99);
  return {star, OrElse(Treasure_LevelCap(quality, star), 100)};
}

bool Treasure_CanAwaken(const Treasure& treasure) {
  // Above kStars the level no longer matters, as the treasure already has a blessing.
  return treasure.star > kStars || (treasure.star == kStars && treasure.level >= kAwakensAtLevel);
}
bool Treasure_IsFull(const Treasure& treasure) {
  const int most = Treasure_MaxStar(treasure.quality());
  // Uses the cap at the highest star, which can differ from the cap at the present star.
  return treasure.star >= most && treasure.level >= Treasure_LevelCap(treasure.quality(), most);
}
std::vector<ItemCount> Treasure_StarCost(int treasure, int star) {
  // The row of a star holds the cost of reaching it, so pass the present star plus one for the
  // next step.
  return GetItemList(Treasure_StarRow(treasure, star).GetChar("StarCost"));
}

// The table counts from 1: quality 3 gives 19411 and 6 gives 19414. An ID of 0 means that there is
// no shard.
int HalidomDetail_GetItemID(int quality) { return Numbered<int, 6>{{0, 0, 19411, 19412, 19413, 19414}}[quality]; }

ExpItems HalidomDetail_CalculateNeedExpItems(int64_t needed) { return ExpItemsFor(m_ExpItemList, needed); }

bool HalidomDetail_SubTabShowLevelUpTips(const Treasure& treasure) {
  const zgame::DataRow next = Treasure_LevelRow(treasure.id, treasure.level + 1);
  // `next` is tested before it is read. Experience already gained is subtracted: with 500 needed
  // and 120 gained, items worth 380 are enough.
  return treasure.own && next && treasure.level < Treasure_LevelCap(treasure) &&
         HalidomDetail_CalculateNeedExpItems(next.GetInt64("NeedExp") - treasure.exp).enough;
}

// The result is only a hint; the server decides. For a normal star, only the fragments are checked. A blessing needs three
// kinds of items.
bool HalidomDetail_SubTabShowStarUpTips(const Treasure& treasure, bool benediction) {
  constexpr size_t kAwakeningTakes = 3;
  const std::vector<ItemCount> cost = Treasure_StarCost(treasure.id, treasure.star + 1);
  // An empty cost means that there is nothing to raise, and returning here also keeps cost[0]
  // below valid.
  if (!treasure.own || cost.empty()) return false;
  if (!benediction) return treasure.star < kStars && Owns(cost[0]);
  return Treasure_CanAwaken(treasure) && cost.size() >= kAwakeningTakes && std::ranges::all_of(cost, Owns);
}
