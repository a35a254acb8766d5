#pragma once

// The player's god: his level, the talents and the choice of another god.
int Temple_Believe_GetTalentMaxLv();              // the top god level
int Temple_Believe_GetCurrTalentPageLeftPoint();  // talent points left to spend
void Temple_Believe_SetNewTable(bool newTable);   // which talent table holds
void Temple_Believe_OpenTalentPage();
void Temple_Believe_RefreshCommanderInfo();                // the god's level
void Temple_GodExp_RefreshPage();                          // where he gets experience
void Temple_Believe_EventOpenAddExp();                     // the touch of a button that gives the god experience
void Batch_Single_Use_GodExp_Detail_OpenPage(int itemID);  // how many of such an item

void Temple_ClearTalentsInfo();
void Temple_Believe_ClearDataForVMBug();
void Temple_Believe_PerClear();
void Temple_ChooseGod_PerClear();
