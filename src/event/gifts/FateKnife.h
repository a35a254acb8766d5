#pragma once
#include <cstdint>

// The knives of fate, an event in which players throw knives at a monster or a chest. Some knives win diamonds from a pool
// that all players share.
void FateKnife_OpenReq();  // the response opens the page
void FateKnife_Open();
void FateKnife_Refresh();
void FateKnife_RefreshHp(int64_t curHp, int64_t totalHp);
void FateKnife_RefreshHisItems();
void FateKnife_RefreshDiamond();
void FateKnife_ChestOpen();  // opens the page of the diamond pool
bool FateKnife_HasFree();    // returns whether the player has a free throw
void FateKnife_Clear();
