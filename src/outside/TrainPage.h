#pragma once

// The page "UI/SoldierCamp_Train", where a camp trains soldiers.
void SoldierCamp_Train_OpenTrainPage(int buildingType, int level);
bool SoldierCamp_Train_IsOpen(int buildingType);  // returns whether the page of this camp is open
void SoldierCamp_Train_ClosePage();
void SoldierCamp_Train_ResetPage(bool open);  // called when the troops have changed, or when an item has given resources
void SoldierCamp_Train_RefreshTrainBtnState();
extern int m_currSelectedArmyType;  // the soldier type selected on the page
void SoldierCamp_SetOpenForGuide(bool guide);
void SoldierCamp_Destory_RefreshHasInfo();
void SoldierCamp_Destory_RefreshTrainBtnState();

// ---- Only for stand-in pages
void SoldierCamp_Train_Collect();  // collects the trained soldiers of all camps
