#pragma once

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

void TrainPage_Load();
