#pragma once

// The watchtower warns the player of armies that march to the city.

void Tower_Enemy_SetTowerWaringCnt(int marches);
void Tower_Enemy_UpdateShowWarning();  // shows or hides the warning, depending on the enemy marches and on guides
void Tower_Enemy_IsFGuideForceRedWarning(bool show);  // a guide shows the warning without an attack
bool Tower_Enemy_IsShowAttackLineWarning();           // returns whether the warning is shown

void Tower_Option_ClosePage();
void Tower_Enemy_ClearData();
void Tower_Enemy_PerClear();

// ---- Only for stand-in pages
bool Tower_Enemy_IsAttacked();  // returns whether enemies march to the city; ignores the warning of a guide
void Tower_Enemy_OpenPage();
