/*
 * Answers external pages by passing their calls on to the lists, the tables and the growth rules.
 * It keeps no state: lists are fetched when asked for. The functions that ask for a sort or a new
 * setup just raise Treasures_Changed, so that listening pages redraw.
 */
#include "Halidom/ForOutside.h"

#include "Enum/DataFile.h"
#include "Halidom/Detail.h"
#include "Halidom/Growth.h"
#include "Halidom/Lists.h"
#include "Halidom/MainPage.h"
#include "UISystem/UIManager.h"

std::vector<int> Halidom_GetTempOwnList() { return Treasure_List(ENUM_HALIDOM_OWN); }
int Halidom_GetOwnTitanCnt() { return static_cast<int>(Halidom_GetOwnList().size()); }
int Halidom_GetNotOwnTitanCnt() { return static_cast<int>(Halidom_GetNotOwnList().size()); }
int Halidom_GetReadyToComposeTitanCnt() { return static_cast<int>(Halidom_GetReadyToComposeList().size()); }

zgame::DataRow Halidom_GetStHalidomData(int id) { return GetGameData(DataFileTreasureBase, id); }
Treasure Halidom_GetOwnHalidomData(int id) {
  // Treasure_Get can also return a treasure that the player doesn't have, so the `own` flag
  // decides.
  const Treasure treasure = Treasure_Get(id);
  return treasure.own ? treasure : Treasure();
}
// Fields other than the ID and the row keep their defaults.
Treasure Halidom_GenerateFakeData(const zgame::DataRow& treasure) { return {.id = treasure.GetInt("ID"), .row = treasure}; }
bool Halidom_IsSystemAvailable() { return UI_HasPageLayer(kHalidomMain); }
zgame::DataRow Halidom_GetBuffByID(int buff) { return GetGameData(DataFileTreasureBuffDes, buff); }
bool Halidom_HasLevelUpHalidom() { return HalidomDetail_SubTabShowLevelUpTips(HalidomDetail_Shown()); }
// Leaves `benediction` at its default, as the mark on the star tab does.
bool Halidom_HasStarUpHalidom() { return HalidomDetail_SubTabShowStarUpTips(HalidomDetail_Shown()); }

// Drops the result, so the caller doesn't learn whether the treasure was updated.
void Halidom_UpdateTempHalidomData(const Treasure& treasure) { Halidom_UpdateTempOwnList(treasure); }
bool Halidom_UpdateTempOwnList(const Treasure& treasure) {
  if (!Treasure_Get(treasure.id).own) return true;
  Halidom_UpdateHalidomData(treasure);
  return false;
}
// A nonzero `collect` returns an empty list, not the treasures that were passed in.
std::vector<int> Halidom_SortDataToOwnList(const std::vector<int>& treasures, int collect) {
  // `collect` asks to sort the lists of the pages, which are always sorted.
  return collect ? std::vector<int>() : Treasure_Sort(treasures);
}

void Halidom_SortHalidomData() { Treasures_Changed(); }
void Halidom_InitHalidomData() { Treasures_Changed(); }
void Halidom_AddCollectList() { Treasures_Changed(); }
void Halidom_InitNotOwnData() { Treasures_Changed(); }
void Halidom_RefreshNotOwnData() { Treasures_Changed(); }
void Halidom_InitAllBuff() { Treasures_Changed(); }
