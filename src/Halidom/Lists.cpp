/*
 * Narrows Treasure_List down to the treasures that give the chosen bonuses. The choice is
 * collected in one place, and Halidom_FilterBuffSort copies it onto the filters of the owned or of
 * the other treasures. The getters build a new list at each call, so a changed filter shows only
 * after the caller asks again.
 */
#include "Halidom/Lists.h"

#include "Halidom/Buffs.h"
#include "Halidom/Growth.h"
#include "Halidom/Treasures.h"
#include "core/Module.h"
#include "core/Number.h"

namespace {
using Choice = std::vector<int>;
struct State {
  Choice m_vHalidomFilterBuff;
  std::vector<Choice> m_ownFilters, m_otherFilters;  // a treasure must pass all of them
} state;

std::vector<Choice>& FiltersOf(int lists) { return lists == kFilterOwn ? state.m_ownFilters : state.m_otherFilters; }

// Treasures that the player doesn't own are checked with the bonuses of their highest level.
std::vector<int> Filtered(int kind, int lists) {
  std::vector<int> list = Treasure_List(kind);
  if (FiltersOf(lists).empty()) return list;
  // Within a filter one matching bonus is enough, but each filter needs its own match: with {3, 5}
  // and {7}, a treasure with the bonuses 5 and 7 stays, and one with 3 and 5 goes.
  std::erase_if(list, [=](int id) {
    const Treasure treasure = Treasure_Get(id);
    const int level = treasure.own ? treasure.level : Halidom_SetMaxBuff(treasure.row).level;
    const TreasureBuffs buffs = HalidomDetail_GetLevelBuff(id, level);
    return !std::ranges::all_of(FiltersOf(lists), [&](const Choice& choice) {
      return std::ranges::any_of(buffs, [&](const TreasureBuff& buff) { return TableFind(choice, buff.id); });
    });
  });
  return list;
}
}  // namespace

std::vector<int> Halidom_GetOwnList() { return Filtered(ENUM_HALIDOM_OWN, kFilterOwn); }
std::vector<int> Halidom_GetNotOwnList() { return Filtered(ENUM_HALIDOM_NOTOWN, kFilterOthers); }
std::vector<int> Halidom_GetReadyToComposeList() { return Filtered(ENUM_HALIDOM_READYTOCOMPOSE, kFilterOthers); }

const std::vector<int>& Haildom_GetFilterBuff() { return state.m_vHalidomFilterBuff; }
int Haildom_GetFilterBuffSize() { return static_cast<int>(state.m_vHalidomFilterBuff.size()); }
void HaildomSetFilterBuff(int buff) { state.m_vHalidomFilterBuff.push_back(buff); }
void Haildom_RemoveFilterBuff(int buff) {
  const auto chosen = std::ranges::find(state.m_vHalidomFilterBuff, buff);
  // The end iterator mustn't be passed to erase, so a bonus that wasn't chosen is skipped.
  if (chosen != state.m_vHalidomFilterBuff.end()) state.m_vHalidomFilterBuff.erase(chosen);
}
void Haildom_ClearFilterType() { state.m_vHalidomFilterBuff.clear(); }

void Halidom_FilterBuffSort(int lists) {
  // Stores a copy, so the choice can be cleared afterwards without changing this filter.
  if (lists == kFilterOwn || lists == kFilterOthers) FiltersOf(lists).push_back(state.m_vHalidomFilterBuff);
}
bool Halidom_IsFiltered(int lists) { return !FiltersOf(lists).empty(); }
void Halidom_ShowAll(int lists) { FiltersOf(lists).clear(); }
void Halidom_TempHalidomData() {
  state.m_ownFilters.clear();
  state.m_otherFilters.clear();
}

MODULE(Features, HalidomLists) { state = {}; }
