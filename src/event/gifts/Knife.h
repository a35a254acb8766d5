#pragma once
#include "Enum/GameState.h"

// The knife lottery of the theater. The player throws knives at a board with thirteen prizes. Some hits start a fever, which
// has its own board and throws.
void Knife_Open();
void Knife_OpenCheck();  // opens the knives of fate (FateKnife.h) while their event is active, otherwise this lottery
void Knife_Refresh();
void Knife_RefreshHisItems();
void Knife_RefreshDiamond();
// Always returns false, so this lottery has no bubble in the city.
bool Knife_HasKnife(int gameState = enGameState_MainCity);
void Knife_Clear();

extern bool g_EventKnifeOpen;
