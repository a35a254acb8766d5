#pragma once

// Each camp trains one kind of soldier: TROOP_INFANTRY, ...
int SoldierCamp_Train_GetBuildingTypeByAttackType(int attackType);  // -1 for none
int SoldierCamp_Train_GetAttackTypeByBuildingType(int buildingType);  // 0 for no camp
const char* SoldierCamp_ArmyTypeIcon(int attackType);
void SoldierCamp_Train_ClosePage();
int SoldierCamp_Train_GetSelectedArmyType();  // on the open training page
