/*
 * Reads from the game's tables how far a titan can be upgraded and what the next step costs, then
 * compares the cost with the player's items for the red dots. The limits and the star cost use the
 * titan's row without testing it, so callers need a titan that has one. The last functions run a
 * test over the player's own titans and stop at the first success.
 */
#include "Titan/Growth.h"

#include "Enum/DataFile.h"
#include "Titan/Roster.h"
#include "Titan/Skills.h"
#include "UISystem/ExpItems.h"
#include "core/City.h"
#include "protobuf/titan3.pb.h"

std::string_view Titan_LevelLimits(int quality) {
  switch (quality) {
    case 4: return "Zi_Titan_Max_Level";
    case 5: return "Cheng_Titan_Max_Level";
    default: return "Hong_Titan_Max_Level";
  }
}
int Titan_MostLevel(const Titan& titan) {
  constexpr int kUnlimited = 100;
  // The quality selects the constant, and the star level selects the limit in it. A result of 0 or
  // less counts as no limit, so 100 is returned.
  const int most = GetConstLimit(Titan_LevelLimits(titan.row.GetInt("Type")), titan.info->starlv(), true);
  return most > 0 ? most : kUnlimited;
}
int Titan_MostStars(const Titan& titan) { return GetConstLimit("Titan_Max_Star", titan.row.GetInt("Type")); }

// For a titan with all stars, `extra` is the material of the last star.
TitanStarCost Titan_CostOfStar(const Titan& titan, int starLevel) {
  TitanStarCost cost{.pieces = {titan.row.GetInt("PiecesID")}};
  const auto entryOf = [](const auto& list, int star) {
    return std::ranges::find(list, star, [](const auto& e) { return e[0]; });
  };
  // Each entry starts with its star level. For pieces, the count follows: with {1, 10} and {2,
  // 20}, star 2 costs 20. In the extra costs, the item ID comes second and its count third.
  const auto pieces = GetNumbers(titan.row.GetChar("EnhanceCost"));
  if (const auto entry = entryOf(pieces, starLevel); entry != pieces.end()) cost.pieces.count = (*entry)[1];
  const auto extras = GetNumbers(titan.row.GetChar("ExtraCost"));
  auto entry = entryOf(extras, starLevel);
  if (entry == extras.end() && starLevel - 1 == Titan_MostStars(titan)) entry = entryOf(extras, starLevel - 1);
  if (entry != extras.end()) cost.extra = {static_cast<int>((*entry)[1]), (*entry)[2]};
  return cost;
}

ExpItems TitanDetail_CalculateNeedExpItems(int64_t experience) { return ExpItemsFor(m_ExpItemList, experience); }

bool TitanDetail_SubTabShowLevelUpTips(const Titan& titan) {
  if (!titan.own || !titan.row || titan.info->level() >= Titan_MostLevel(titan)) return false;
  // NeedExp in the next level's row is the price of leaving the current level. If it is 1000 and
  // the titan has gathered 300, the player's items must cover 700.
  const zgame::DataRow next = GetGameData(DataFileTitanLevelEXP, titan.info->level() + 1, titan.row.GetInt("Type"));
  return next && TitanDetail_CalculateNeedExpItems(next.GetInt64("NeedExp") - titan.info->exp()).enough;
}
bool TitanDetail_SubTabShowGearTips(const Titan&) { return false; }
// There is no red dot for the highest star.
bool TitanDetail_SubTabShowStarUpTips(const Titan& titan) {
  if (!titan.own || !titan.row) return false;
  const int next = titan.info->starlv() + 1, most = Titan_MostStars(titan);
  if (next == most || next - 1 == most) return false;
  const auto& [pieces, extra] = Titan_CostOfStar(titan, next);
  // A star without an entry in the table has no piece count. Without the first test, it would look
  // affordable and get a red dot.
  return pieces.count > 0 && Util_GetItemCount(pieces.id) >= pieces.count && Util_GetItemCount(extra.id) >= extra.count;
}

static bool AnyOwn(bool (*test)(const Titan&)) { return std::ranges::any_of(Titan_GetOwnList(), test); }
bool Titan_HasLevelUpTitan() { return AnyOwn(TitanDetail_SubTabShowLevelUpTips); }
bool Titan_HasStarUpTitan() { return AnyOwn(TitanDetail_SubTabShowStarUpTips); }
bool Titan_HasSkillUpTitan() {
  return AnyOwn([](const Titan& titan) { return Titan_CheckAnySkillCanLevelUp(*titan.info); });
}
