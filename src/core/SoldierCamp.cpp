/*
 * Connects attack types, camp buildings and icons, and lists the soldiers that camps train. The
 * three lookups search one small table, so a new kind of camp needs just one more row there. The
 * lists are built anew from the soldier table at each call, and nothing is cached.
 */
#include "core/SoldierCamp.h"

#include <algorithm>

#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "core/City.h"
#include "core/Host.h"
#include "host/DataManager.h"

namespace {
struct Camp {
  int attackType, buildingType;
  const char* icon;
};
// Each attack type and each building may stand here only once. The searches stop at the first
// match, and the two directions would no longer be the reverse of each other.
constexpr Camp kCamps[] = {
    {TROOP_INFANTRY, MainCity_Type_Barracks, "ui_icon_infantry.png"},
    {TROOP_CAVALRY, MainCity_Type_Stable, "ui_icon_rider.png"},
    {TROOP_ARCHER, MainCity_Type_ArcheryRange, "ui_icon_archer.png"},
    {TROOP_CATAPULT, MainCity_Type_SiegeWorkshop, "ui_icon_catapult.png"},
};

// Returns the table rows of all soldiers that camps train.
std::vector<zgame::DataRow> Soldiers() {
  std::vector<zgame::DataRow> soldiers;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileWarriorData); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileWarriorData, i);
    // Rows without a building to train in are skipped, so both lists below leave them out.
    if (row.GetInt("INT_PreBuildType") > 0) soldiers.push_back(row);
  }
  return soldiers;
}
}  // namespace

int SoldierCamp_Train_GetBuildingTypeByAttackType(int attackType) {
  for (const Camp& camp : kCamps) {
    if (camp.attackType == attackType) return camp.buildingType;
  }
  return -1;
}
int SoldierCamp_Train_GetAttackTypeByBuildingType(int buildingType) {
  for (const Camp& camp : kCamps) {
    if (camp.buildingType == buildingType) return camp.attackType;
  }
  return 0;
}
const char* SoldierCamp_ArmyTypeIcon(int attackType) {
  for (const Camp& camp : kCamps) {
    if (camp.attackType == attackType) return camp.icon;
  }
  // An empty text instead of null lets callers build a std::string from the result without a
  // check.
  return "";
}

std::vector<int> SoldierCamp_TroopKeyList() {
  std::vector<zgame::DataRow> soldiers = Soldiers();
  // The sort is stable, so soldiers of one level keep their order in the table. Rows 0 to 3 with
  // the levels 1, 2, 1, 2 come out as 1, 3, 0, 2.
  std::ranges::stable_sort(soldiers, std::greater(), [](const zgame::DataRow& row) { return row.GetInt("INT_Level"); });
  std::vector<int> types;
  for (const zgame::DataRow& row : soldiers) types.push_back(row.GetInt("ID"));
  return types;
}

std::vector<int> SoldierCamp_Train_GetArmyTypeListByAtkType(int attackType) {
  std::vector<int> types;
  for (const zgame::DataRow& row : Soldiers()) {
    if (row.GetInt("INT_AtkType") == attackType) types.push_back(row.GetInt("ID"));
  }
  return types;
}
bool SoldierCamp_Train_IsSoldierUnlock(int armyType) { return !IsWarriorBlocked(armyType); }
