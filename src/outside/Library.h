#pragma once
#include "host/BaseData.h"

// Research, and the altar that makes equipment of god blood.
void Library_Research_SetFocus(int researchID);  // opens the page there; 0: the player chooses
void Library_Research_RefreshLvupPage();
void Library_Research_ClearDataForVMBug();

bool Library_Research_BloodBuildingUnlock();
bool Library_Research_GetGodBloodIsFull();
zgame::CZGBaseData Library_Research_GetGodBloodProg();  // the running record
void GodBloodAltar_RefreshCreateEquipPage();
void GodBloodAltar_SetSoldierByID();
