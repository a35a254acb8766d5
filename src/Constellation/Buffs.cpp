/*
 * Works out bonus amounts and active sets from the equipped constellations and the tables, and
 * keeps no data of its own. Constellation_GetConsPropsMap handles one constellation,
 * Constellation_WornBuffs adds up the equipped ones, and Constellation_CompConsBuff sets two such
 * maps against each other.
 */
#include "Constellation/Buffs.h"

#include "Constellation/ItemInfo.h"
#include "Constellation/StarBag.h"
#include "Constellation/Stars.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "core/Text.h"
#include "protobuf/gear3.pb.h"

using protocol::StarEquip;

StarBuffs Constellation_GetConsPropsMap(const StarEquip& star, int moreLevels, int moreStars) {
  const zgame::DataRow row = Star_Row(star), effect = GetGameData(DataFileStarsEffect, star.propid());
  StarBuffs buffs;
  if (!row || !effect) return buffs;
  for (const char* column : {"MarchEffect", "SLGPropTransRule", "RPGAttribute"}) {
    for (const auto& entry : GetEntries(effect.GetChar(column))) {
      // An entry whose id is 0 is skipped. An attribute named in several entries or columns adds
      // up, after each entry was rounded down by itself.
      if (const int buff = ToInt(entry[0]))
        buffs[buff] += Constellation_GetBuffValue(row, star.star() + moreStars, star.level() + moreLevels,
                                                  entry.size() > 1 ? ToNumber(entry[1]) : 0);
    }
  }
  return buffs;
}

StarBuffs Constellation_WornBuffs() {
  StarBuffs sums;
  for (const StarEquip& star : Constellation_GetEquipList())
    for (const auto& [buff, amount] : Constellation_GetConsPropsMap(star)) sums[buff] += amount;
  return sums;
}

std::map<int, BuffChange> Constellation_CompConsBuff(const StarBuffs& worn, const StarBuffs& other) {
  std::map<int, BuffChange> changes;
  // Takes everything in `other` as a gain first; the loop over `worn` then overwrites what both
  // have and adds what would be lost. Worn {1: 5, 2: 3} against other {1: 7, 3: 4} gives 1 up by
  // 2, 2 down by 3 and 3 up by 4. Equal amounts count as up by 0.
  for (const auto& [buff, amount] : other) changes[buff] = {true, amount};
  for (const auto& [buff, amount] : worn) {
    const auto found = other.find(buff);
    const double change = (found == other.end() ? 0 : found->second) - amount;
    changes[buff] = {found != other.end() && change >= 0, std::abs(change)};
  }
  return changes;
}

double Star_Constant(std::string_view name, int place) { return ToNumber(At(Split(GetConstText(name), '#'), place)); }

std::vector<ActiveSet> Constellation_GetActiveSetList() {
  std::map<int, int> pieces;
  for (const StarEquip& star : Constellation_GetEquipList())
    if (const zgame::DataRow row = Star_Row(star)) ++pieces[row.GetInt("Set")];
  std::vector<ActiveSet> active;
  // The map puts the sets in order of their number.
  for (const auto& [set, count] : pieces)
    if (const zgame::DataRow row = GetGameData(DataFileStarsSet, set); row && count >= 2)
      active.push_back({count, set, row});
  return active;
}

void Constellation_InitConsSetTab() { Stars_Changed(); }
void Constellation_InitAllPropsBuff() { Stars_Changed(); }
