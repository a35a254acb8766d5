/*
 * Links attack types, camp buildings and icons, and lists the soldiers of the warrior table. The
 * lookups walk kCamps from one side or the other, while the lists start from Soldiers, which drops
 * the rows that no camp trains. Opening the training page puts an army type into state, where
 * SoldierCamp_Train_GetSelectedArmyType reads it, and closing sets it back to 0.
 */
#include "ui/SoldierCamp.h"

#include <algorithm>

#include "Enum/Actor.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "core/City.h"
#include "core/Host.h"
#include "gamestate/DeviceEvents.h"
#include "host/DataManager.h"
#include "host/Log.h"
#include "ui/NotAvailable.h"

using zgame::Note;

namespace {
struct Camp {
  int attackType, buildingType;
  const char* icon;
};
// Attack types and buildings must each occur once, as the first match wins and the lookups have to
// be each other's reverse: TROOP_CAVALRY leads to MainCity_Type_Stable, and that leads back.
constexpr Camp kCamps[] = {
    {TROOP_INFANTRY, MainCity_Type_Barracks, "ui_icon_infantry.png"},
    {TROOP_CAVALRY, MainCity_Type_Stable, "ui_icon_rider.png"},
    {TROOP_ARCHER, MainCity_Type_ArcheryRange, "ui_icon_archer.png"},
    {TROOP_CATAPULT, MainCity_Type_SiegeWorkshop, "ui_icon_catapult.png"},
};

// The soldiers that camps train, tier by tier.
std::vector<zgame::DataRow> Soldiers() {
  std::vector<zgame::DataRow> soldiers;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileWarriorData); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileWarriorData, i);
    // A row with 0 or less here names no building that trains the soldier. The others keep the
    // order of the table.
    if (row.GetInt("INT_PreBuildType") > 0) soldiers.push_back(row);
  }
  return soldiers;
}

struct State {
  int m_selectedArmyType = 0;
} state;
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
  // Callers can test the result as a condition, which holds only while no attack type has the
  // value 0.
  return 0;
}
const char* SoldierCamp_ArmyTypeIcon(int attackType) {
  for (const Camp& camp : kCamps) {
    if (camp.attackType == attackType) return camp.icon;
  }
  // An empty string and not null, so that the result can be used as text without a check.
  return "";
}

std::vector<int> SoldierCamp_TroopKeyList() {
  std::vector<zgame::DataRow> soldiers = Soldiers();
  // The sort is stable so that soldiers of one tier keep the table's order: IDs 1, 2, 3, 4 with
  // levels 1, 1, 2, 2 come out as 3, 4, 1, 2.
  std::ranges::stable_sort(soldiers, std::greater(), [](const zgame::DataRow& row) { return row.GetInt("INT_Level"); });
  std::vector<int> types;
  for (const zgame::DataRow& row : soldiers) types.push_back(row.GetInt("ID"));
  return types;
}
std::vector<int> SoldierCamp_TroopCommonShowOrder() { return SoldierCamp_TroopKeyList(); }

// Unlike the key list this is not sorted: the types come in the order of the table.
std::vector<int> SoldierCamp_Train_GetArmyTypeListByAtkType(int attackType) {
  std::vector<int> types;
  for (const zgame::DataRow& row : Soldiers()) {
    if (row.GetInt("INT_AtkType") == attackType) types.push_back(row.GetInt("ID"));
  }
  return types;
}
bool SoldierCamp_Train_IsSoldierUnlock(int armyType) { return !IsWarriorBlocked(armyType); }

void SoldierCamp_Train_OpenTrainPage(int buildingType, int level) {
  const int attackType = SoldierCamp_Train_GetAttackTypeByBuildingType(buildingType);
  for (const zgame::DataRow& row : Soldiers()) {
    // The level must match exactly. If several rows match, the last one stays selected; if none
    // does, the selection remains as it was.
    if (row.GetInt("INT_AtkType") == attackType && row.GetInt("INT_Level") == level)
      state.m_selectedArmyType = row.GetInt("ID");
  }
  NotAvailable(__func__);
}
void SoldierCamp_Train_ClosePage() { state.m_selectedArmyType = 0; }
int SoldierCamp_Train_GetSelectedArmyType() { return state.m_selectedArmyType; }
void SoldierCamp_Train_ResetPage(bool) { Note(__func__); }
void SoldierCamp_Train_RefreshTrainBtnState() { Note(__func__); }
void SoldierCamp_SetOpenForGuide(bool) { Note(__func__); }
void SoldierCamp_Destory_RefreshHasInfo() { Note(__func__); }
void SoldierCamp_Destory_RefreshTrainBtnState() { Note(__func__); }

void SoldierCamp_Load() {
  state = {};
  OnClosedByBackKey("UI/SoldierCamp_Train", SoldierCamp_Train_ClosePage);
}
