#pragma once
#include "host/BaseData.h"

// Research in the library, and the altar that turns god blood into equipment.
void Library_Research_SetFocus(int researchID);  // opens the page of this research; 0: the choice of a branch
void Library_Research_RefreshLvupPage();
void Library_Research_ClearDataForVMBug();

bool Library_Research_BloodBuildingUnlock();
bool Library_Research_GetGodBloodIsFull();
zgame::CZGBaseData Library_Research_GetGodBloodProg();  // the altar's progress record; empty if it is idle
void GodBloodAltar_RefreshCreateEquipPage();
void GodBloodAltar_SetSoldierByID();
