/*
 * Decides from the data tables, item counts and building levels whether a hero, its equipment, its
 * rank or its awakening can be improved now. The checks run their conditions one after the other
 * and return at the first that fails, so the order of the conditions decides which reason the
 * player sees. An empty Growth means that there is nothing to improve or no data for it, and it
 * carries no text. Quality and awakening share one scale, on which awakening levels follow the
 * highest quality. The training ranks come from a text constant that is parsed on first use and
 * then kept.
 */
#include "hero/Growth.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "UISystem/MainMenuBarRes.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Session.h"
#include "core/Text.h"
#include "hero/HeroLooks.h"
#include "hero/HeroPieces.h"
#include "hero/Skills.h"
#include "host/AccountData.h"
#include "host/Kept.h"
#include "protobuf/hero.pb.h"

using protocol::EquipData;
using zgame::DataRow;

namespace {
constexpr Growth kCan{.can = true};
constexpr Growth kTooFew{.textKey = "LC_HERO_Upgrade_Material"};

DataRow Base(const protocol::BaseHero& hero) { return GetGameData(DataFileHeroBase, hero.id()); }

// Compares with the pieces needed for the next step of the quality scale. Advancing and awakening
// both use it, because an awakening level is a quality above kHighestQuality.
bool HasPieces(const protocol::BaseHero& hero) {
  return Hero_PiecesHeld(hero.id()) >= Hero_Hall_GetNeedPiecesNum(hero.id(), hero.quality() + 1);
}

// Costs of a kind other than USE_ITEM and USE_RES don't block the payment. An empty list of costs
// counts as payable, since all_of is true for an empty range.
bool CanPay(std::string_view costs) {
  return std::ranges::all_of(GetNumbers(costs), [](const auto& cost) {
    const auto& [kind, id, count] = cost;
    if (kind == USE_ITEM) return Util_GetItemCount(static_cast<int>(id)) >= count;
    return kind != USE_RES || CommUIFunc_GetResNumByResType(static_cast<int>(id)) >= count;
  });
}
}  // namespace

Growth Hero_Hall_CheckEquipCanLvup(const HeroRecord& hero, const EquipData& equip) {
  // The row key joins ID and level: equipment 12 at level 30 reads row 12030.
  const DataRow level = GetGameData(DataFileEquip, equip.id() * 1000 + equip.level());
  if (!level) return {};
  // Equipment can get one level ahead of its hero. With a hero at level 10, equipment at level 10
  // may go to 11, but at level 11 it is refused, and `value` tells that the hero must reach 11.
  if (equip.level() > hero->level()) return {.textKey = "LC_HERO_Upgrade_Herolv", .value = equip.level()};
  return CanPay(level.GetChar("LevelupCost")) ? kCan : kTooFew;
}
Growth Hero_Hall_CheckEquipCanLvup(const HeroRecord& hero, int equipID) {
  return Hero_Hall_CheckEquipCanLvup(hero, Hero_GetHeroEquipByID(hero, equipID));
}

Growth Hero_Hall_CheckHeroCanAdvance(const HeroRecord& hero) {
  if (!Base(*hero)) return {};
  if (hero->quality() >= Hero_Hall_GetMaxHeroQuality()) return {.textKey = "LC_HERO_Evolution_error2"};
  return HasPieces(*hero) ? kCan : Growth{.textKey = "LC_HERO_Evolution_error1"};
}

Growth Hero_Hall_CheckHeroSLGCanLvup(const HeroRecord& hero) {
  const DataRow rank = GetGameData(DataFileHeroRank, hero->advlevel());
  // These cases return no text: no hero, a rank without a row, or the highest rank already
  // reached.
  if (!hero->id() || !rank || hero->advlevel() >= Hero_Hall_GetMaxSLGLevel()) return {};
  for (const ItemCount& cost : GetItemList(rank.GetChar("Cost")))
    if (Util_GetItemCount(cost.id) < cost.count) return kTooFew;
  const int bathHouse = GetGameData(DataFileHeroAdvance, hero->advlevel()).GetInt("MinBathhouseLv");
  // Checked after the items, so a player who lacks both is told about the items first. This
  // refusal also carries a code, by which a caller can tell it from the others.
  if (GetBuildLevel(MainCity_Type_BathHouse) < bathHouse)
    return {.code = Refusal_BathHouse, .textKey = "LC_HERO_Upgrade_BathHouselv", .value = bathHouse};
  return kCan;
}

static bool MayAwaken(int heroID) {
  const DataRow city = GetGameData(DataFileGdConst, "AWAKEN_Citylevel");
  if (!city || GetSenateBuildLevel() < city.GetInt("INT_value")) return false;
  // The constant lists the heroes that can awaken, separated by '#'. A hero ID of 0 never matches.
  return std::ranges::any_of(Split(GetConstText("AWAKEN_HeroID"), '#'),
                             [=](const std::string& id) { return heroID && ToInt(id) == heroID; });
}
bool Hero_Hall_CheckHeroAwakenMeet(int heroID) { return Hero_IsHasHero(heroID) && MayAwaken(heroID); }

Growth Hero_Hall_CheckHeroAwakenCanLvup(const HeroRecord& hero) {
  // The awakening level is the distance above the highest quality: quality kHighestQuality + 2 is
  // awakening level 2.
  if (!MayAwaken(hero->id()) || hero->quality() - kHighestQuality >= Hero_Hall_GetMaxAwakenLevel() || !Base(*hero))
    return {};
  return HasPieces(*hero) ? kCan : kTooFew;
}

bool Hero_CheckAllHeroCanUpGrade() {
  return std::ranges::any_of(g_heroList, [](const auto& hero) { return Hero_Hall_CheckHeroCanLvup(hero).can; });
}

int64_t Hero_PiecesHeld(int heroID) { return Util_GetItemCount(GetGameData(DataFileHeroBase, heroID).GetInt("PiecesID")); }

std::vector<int> Hero_Hall_GetHeroPieces() {
  std::vector<int> heroes;
  for (const auto& [hero, piece] : *g_hero_Pieces)
    if (Util_GetItemCount(piece) > 0 && !Hero_IsHasHero(hero)) heroes.push_back(hero);
  return heroes;
}
bool Hero_Hall_CheckHeroCanCompose() {
  const int cost = GetConstInt("Hero_Comp_Cost");
  // The cost is the same for all heroes, so one hero with enough pieces is sufficient.
  return std::ranges::any_of(Hero_Hall_GetHeroPieces(), [=](int hero) { return Hero_PiecesHeld(hero) >= cost; });
}
std::vector<AwakenBuff> Hero_Hall_GetAwakenBuff(int heroID, int quality, bool total) {
  const DataRow hero = GetGameData(DataFileHeroBase, heroID);
  const int level = quality - kHighestQuality;
  if (!hero || level < 1 || level > Hero_Hall_GetMaxAwakenLevel()) return {};
  std::vector<AwakenBuff> buffs;
  std::vector<int> sums;  // by index: a bonus has the same index at all levels
  // With `total`, the loop starts at level 1 and adds up. Otherwise it runs once, for the level
  // itself.
  for (int i = total ? 1 : level; i <= level; ++i) {
    // The list is rebuilt at each level while the sums stay, so the result has the IDs of the last
    // level and the added values. For example, 100 at level 1 and 150 at level 2 give 250 with
    // `total` and 150 without.
    buffs.clear();
    for (const ItemCount& entry : GetItemList(hero.GetChar("Wake_" + std::to_string(i)))) {
      const size_t place = buffs.size();
      // Grows the sums when a level has more bonuses than the levels before it.
      if (place == sums.size()) sums.push_back(0);
      buffs.push_back({entry.id, sums[place] += static_cast<int>(entry.count)});
    }
  }
  return buffs;
}

static Kept<std::vector<int>> trainRanks;  // the points for each rank, starting with rank 1

void Hero_Hall_InitHeroTrainRank() {
  // An empty constant leaves the list empty, so the next call tries to read it again.
  if (!trainRanks->empty()) return;
  const std::string ranks = GetConstText("Hero_Training_Level");
  if (ranks.empty()) return;
  for (const std::string& rank : Split(ranks, '#')) trainRanks->push_back(ToInt(rank));
}
int Hero_Hall_GetHeroTrainRank(const HeroRecord& hero) {
  Hero_Hall_InitHeroTrainRank();
  int best = 0;
  for (const protocol::BaseHeroProperty& trained : hero->trainproperties()) best = std::max(best, trained.value());
  // Searches from the highest rank down and takes the first one whose points are reached. With
  // points of 0, 100 and 300, a best value of 150 gives rank 2. Rank 1 needs no check, and is also
  // the result if the list is empty.
  for (int rank = static_cast<int>(trainRanks->size()); rank > 1; --rank)
    if (best >= (*trainRanks)[rank - 1]) return rank;
  return 1;
}
int Hero_Hall_GetNextHeroTrainRankPoint(int rank) {
  Hero_Hall_InitHeroTrainRank();
  // Rank 1 is at index 0, so the index `rank` holds the points of the next rank. With three ranks,
  // rank 2 reads index 2, and rank 3 returns -1.
  return rank > 0 && rank < static_cast<int>(trainRanks->size()) ? (*trainRanks)[rank] : -1;
}

bool Hero_Hall_GetNewSkill(int heroID) {
  return heroID && GetAccountData().GetLocationServerID() == Util_GetDragonBattleServerID() &&
         !Hero_ExtraSkills(heroID).empty();
}
