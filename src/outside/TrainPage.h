#pragma once

// "UI/SoldierCamp_Train": a camp trains soldiers up to that tier.
void SoldierCamp_Train_OpenTrainPage(int buildingType, int level);
bool SoldierCamp_Train_IsOpen(int buildingType);  // the page of that camp
void SoldierCamp_Train_ClosePage();
void SoldierCamp_Train_ResetPage(bool open);  // other troops, or resources to train them with
void SoldierCamp_Train_RefreshTrainBtnState();
extern int m_currSelectedArmyType;  // on the open training page
void SoldierCamp_SetOpenForGuide(bool guide);
void SoldierCamp_Destory_RefreshHasInfo();
void SoldierCamp_Destory_RefreshTrainBtnState();

// ---- Only for stand-in pages
void SoldierCamp_Train_Collect();  // the trained soldiers leave their camps
