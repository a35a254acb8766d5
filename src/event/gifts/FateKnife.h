#pragma once
#include <cstdint>

// The knives of fate: while their event runs, they are thrown at a monster or a chest, and share a pool of diamonds.
void FateKnife_OpenReq();  // the answer opens the page
void FateKnife_Open();
void FateKnife_Refresh();
void FateKnife_RefreshHp(int64_t curHp, int64_t totalHp);
void FateKnife_RefreshHisItems();
void FateKnife_RefreshDiamond();
void FateKnife_ChestOpen();  // the page of the pool
bool FateKnife_HasFree();    // a free throw is left
void FateKnife_Clear();
