#pragma once
#include <vector>

// Camps are the city's buildings that train soldiers. Each trains one type: TROOP_INFANTRY or another (`attackType`).

int SoldierCamp_Train_GetBuildingTypeByAttackType(int attackType);    // -1 if no camp trains this type
int SoldierCamp_Train_GetAttackTypeByBuildingType(int buildingType);  // 0 if the building isn't a camp
const char* SoldierCamp_ArmyTypeIcon(int attackType);

// Soldier types (`armyType`) are the keys of the soldier table.
std::vector<int> SoldierCamp_TroopKeyList();  // sorted by tier, the highest first; four per tier
std::vector<int> SoldierCamp_Train_GetArmyTypeListByAtkType(int attackType);
bool SoldierCamp_Train_IsSoldierUnlock(int armyType);
