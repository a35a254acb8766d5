#pragma once

// The watch tower: who marches on the player's city.

void Tower_Enemy_SetTowerWaringCnt(int marches);
void Tower_Enemy_UpdateShowWarning();                 // shows or hides the warning, by how things stand
void Tower_Enemy_IsFGuideForceRedWarning(bool show);  // a guide wants it shown
bool Tower_Enemy_IsShowAttackLineWarning();           // an enemy's attack line is shown

void Tower_Option_ClosePage();
void Tower_Enemy_ClearData();
void Tower_Enemy_PerClear();

// ---- Only for stand-in pages
bool Tower_Enemy_IsAttacked();  // and armies come indeed
void Tower_Enemy_OpenPage();
