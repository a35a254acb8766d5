#pragma once

// The player's god: level, talents, and the choice of another god.
int Temple_Believe_GetTalentMaxLv();              // the highest level of a god
int Temple_Believe_GetCurrTalentPageLeftPoint();  // talent points left to spend
void Temple_Believe_SetNewTable(bool newTable);   // whether the new table of talents is in use
void Temple_Believe_OpenTalentPage();
void Temple_Believe_RefreshCommanderInfo();                // called when the god, its level or its experience has changed
void Temple_GodExp_RefreshPage();                          // refreshes the page with items that give the god experience
void Temple_Believe_EventOpenAddExp();                     // the handler of the button to give the god experience
void Batch_Single_Use_GodExp_Detail_OpenPage(int itemID);  // asks how many items to use

void Temple_ClearTalentsInfo();
void Temple_Believe_ClearDataForVMBug();
void Temple_Believe_PerClear();
void Temple_ChooseGod_PerClear();
