#pragma once
#include <vector>

// The camps. Each trains one kind of soldier: TROOP_INFANTRY, ...
void SoldierCamp_Load();

int SoldierCamp_Train_GetBuildingTypeByAttackType(int attackType);    // -1 for none
int SoldierCamp_Train_GetAttackTypeByBuildingType(int buildingType);  // 0 for no camp
const char* SoldierCamp_ArmyTypeIcon(int attackType);

// Soldier types, keys of the soldier table.
std::vector<int> SoldierCamp_TroopKeyList();          // in groups of four, the highest tier first
std::vector<int> SoldierCamp_TroopCommonShowOrder();  // the order in which pages list them
std::vector<int> SoldierCamp_Train_GetArmyTypeListByAtkType(int attackType);
bool SoldierCamp_Train_IsSoldierUnlock(int armyType);

// "UI/SoldierCamp_Train": a camp trains soldiers up to that tier. While it does, its training is sped up instead.
void SoldierCamp_Train_OpenTrainPage(int buildingType, int level);
void SoldierCamp_GainTroops();  // brings home the soldiers that are ready, from every camp
void SoldierCamp_Train_ClosePage();
int SoldierCamp_Train_GetSelectedArmyType();  // on the open training page
void SoldierCamp_Train_ResetPage(bool scroll);
void SoldierCamp_Train_RefreshTrainBtnState();
void SoldierCamp_SetOpenForGuide(bool guide);
void SoldierCamp_Destory_RefreshHasInfo();
void SoldierCamp_Destory_RefreshTrainBtnState();
