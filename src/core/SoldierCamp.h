#pragma once
#include <vector>

// The camps. Each trains one kind of soldier: TROOP_INFANTRY, ...

int SoldierCamp_Train_GetBuildingTypeByAttackType(int attackType);    // -1 for none
int SoldierCamp_Train_GetAttackTypeByBuildingType(int buildingType);  // 0 for no camp
const char* SoldierCamp_ArmyTypeIcon(int attackType);

// Soldier types, keys of the soldier table.
std::vector<int> SoldierCamp_TroopKeyList();  // in groups of four, the highest tier first
std::vector<int> SoldierCamp_Train_GetArmyTypeListByAtkType(int attackType);
bool SoldierCamp_Train_IsSoldierUnlock(int armyType);
