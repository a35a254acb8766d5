/*
 * Sorts and filters the player's heroes. Each order is a function that turns a hero into a Key;
 * Sorted uses it for whole lists and IsBefore for two heroes, so both give the same order. To
 * change an order, change its key function. The results are new lists, and g_heroList keeps its
 * own order.
 */
#include "hero/HeroOrder.h"

#include <array>

#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/March.h"
#include "core/GameData.h"
#include "hero/HeroPower.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;

namespace {
// The values by which a list is sorted, the smallest first. They include the hero's ID, so no two heroes are equal.
using Key = std::array<int64_t, 4>;

// Negative, so that the strongest comes first: -500 is less than -300. The places of the array
// that aren't given are 0.
Key ByPower(const BaseHero& hero) { return {-Hero_Hall_GetHeroPower(hero), hero.id()}; }
Key ByType(const BaseHero& hero) {
  // Puts heroes without a data row behind all known kinds of troops.
  constexpr int kUnknown = 99;
  const zgame::DataRow row = GetGameData(DataFileHeroBase, hero.id());
  return {row ? row.GetInt("Type") : kUnknown, -Hero_Hall_GetHeroPower(hero), hero.id()};
}
Key ByRank(const BaseHero& hero) { return {-hero.advlevel(), -Hero_Hall_GetHeroPower(hero), hero.id()}; }
// Power is positive here, unlike in the other keys: of two heroes who lead 20000 troops with power
// 900 and 700, the one with 700 comes first.
Key ForJoinRally(const BaseHero& hero) {
  return {-Hero_Hall_GetMaxSendSoldierNum(hero.id(), SEND_TYPE_JOIN_RALLY), Hero_Hall_GetHeroPower(hero), hero.id()};
}

// Computes each key once, not in every comparison, because power takes several lookups. The index
// finds the hero again after sorting, and it decides between equal keys if a hero is in the list
// twice.
template <class KeyOf>
Heroes Sorted(const Heroes& heroes, KeyOf keyOf) {
  std::vector<std::pair<Key, size_t>> order;
  for (size_t i = 0; i < heroes.size(); ++i) order.emplace_back(keyOf(*heroes[i]), i);
  std::ranges::sort(order);
  Heroes sorted;
  for (const auto& [key, place] : order) sorted.push_back(heroes[place]);
  return sorted;
}

// An ID of 0 marks an empty record. A hero never comes before itself, as sorting functions
// require.
bool IsBefore(const HeroRecord& a, const HeroRecord& b, Key (*keyOf)(const BaseHero&)) {
  return a->id() && b->id() && keyOf(*a) < keyOf(*b);
}
}  // namespace

Heroes Hero_GetHeroListByOrderType(int order) {
  if (order == g_Hero_OrderType_Power) return Sorted(g_heroList, ByPower);
  if (order < g_Hero_OrderType_Power || order > g_Hero_OrderType_Catapult) return {};
  // The order value is one above the kind of troops that goes first. Order 3 sets the first key of
  // kind 2 to 0, so the kinds follow as 2, 1, 3, 4, each with its strongest heroes first.
  return Sorted(g_heroList, [wanted = order - 1](const BaseHero& hero) {
    Key key = ByType(hero);
    if (key[0] == wanted) key[0] = 0;
    return key;
  });
}
Heroes Hero_GetHeroListByOrderType(int order, const std::vector<int>& heroIDs) {
  if (order != g_Hero_OrderType_Power) return Hero_GetHeroListByOrderType(order);
  Heroes heroes;
  // IDs of heroes that the player doesn't own are skipped.
  for (const int id : heroIDs)
    if (const auto hero = Hero_GetHeroByID(id)) heroes.push_back(hero);
  return Sorted(heroes, ByPower);
}
Heroes Hero_SortByRank(Heroes heroes) { return Sorted(heroes, ByRank); }

std::vector<int> Hero_GetIDs(const Heroes& heroes) {
  std::vector<int> ids;
  for (const auto& hero : heroes) ids.push_back(hero->id());
  return ids;
}

int Hero_GetCountByStatusType(int status) {
  return static_cast<int>(std::ranges::count_if(g_heroList, [=](const auto& hero) { return hero->status() == status; }));
}
Heroes Hero_GetListByStatusType(int status) {
  Heroes heroes = Hero_GetHeroListByOrderType(g_Hero_OrderType_Power);
  // Removing entries keeps the order by power.
  std::erase_if(heroes, [=](const auto& hero) { return hero->status() != status; });
  return heroes;
}
std::vector<int> Hero_GetHeroIDsByStatusType(int status) {
  return Hero_GetIDs(status ? Hero_GetListByStatusType(status) : Hero_GetHeroListByOrderType(g_Hero_OrderType_Power));
}

int Hero_GetJoinRallyHeroID() {
  const Heroes ready = Sorted(Hero_GetListByStatusType(HERO_IN_CITY), ForJoinRally);
  return ready.empty() ? 0 : ready[0]->id();
}

bool Hero_CompsPower(const HeroRecord& a, const HeroRecord& b) { return IsBefore(a, b, ByPower); }
bool Hero_CompsType(const HeroRecord& a, const HeroRecord& b) { return IsBefore(a, b, ByType); }
bool Hero_CompsRankLevel(const HeroRecord& a, const HeroRecord& b) { return IsBefore(a, b, ByRank); }
bool Hero_CompsForJoinRally(const HeroRecord& a, const HeroRecord& b) { return IsBefore(a, b, ForJoinRally); }
