#pragma once
#include <vector>

// The lists that the pages show: all treasures, or those that give what the player has chosen. In order, as Treasure_List.
std::vector<int> Halidom_GetOwnList();
std::vector<int> Halidom_GetNotOwnList();
std::vector<int> Halidom_GetReadyToComposeList();

// The filter: up to three buffs are chosen, then a list is told to leave out whatever gives none of them.
const std::vector<int>& Haildom_GetFilterBuff();
int Haildom_GetFilterBuffSize();
void HaildomSetFilterBuff(int buff);
void Haildom_RemoveFilterBuff(int buff);
void Haildom_ClearFilterType();  // none is chosen; the lists stay as they are
enum { kFilterOwn = 1, kFilterOthers };
void Halidom_FilterBuffSort(int lists);  // what was left out before stays out
bool Halidom_IsFiltered(int lists);
void Halidom_ShowAll(int lists);
void Halidom_TempHalidomData();  // all of them
