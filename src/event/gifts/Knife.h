#pragma once
#include "Enum/GameState.h"

// The lottery of the theatre: knives thrown at a board of thirteen prizes. Some put it into a fever, with throws of its own.
void Knife_Open();
void Knife_OpenCheck();  // the knives of fate while their event runs, else this one
void Knife_Refresh();
void Knife_RefreshHisItems();
void Knife_RefreshDiamond();
bool Knife_HasKnife(int gameState = enGameState_MainCity);  // for a bubble in the city: never
void Knife_Clear();

extern bool g_EventKnifeOpen;
