#pragma once
#include <vector>

// The lists on the pages: all treasures, or those that pass the filter. Sorted like Treasure_List.
std::vector<int> Halidom_GetOwnList();
std::vector<int> Halidom_GetNotOwnList();
std::vector<int> Halidom_GetReadyToComposeList();

// The filter: the player chooses up to three bonuses. Halidom_FilterBuffSort then hides all treasures that give none of
// them.
const std::vector<int>& Haildom_GetFilterBuff();
int Haildom_GetFilterBuffSize();
void HaildomSetFilterBuff(int buff);
void Haildom_RemoveFilterBuff(int buff);
void Haildom_ClearFilterType();  // clears the chosen bonuses, but not the filters of the lists
enum { kFilterOwn = 1, kFilterOthers };
void Halidom_FilterBuffSort(int lists);  // adds a filter; earlier ones stay active
bool Halidom_IsFiltered(int lists);
void Halidom_ShowAll(int lists);
void Halidom_TempHalidomData();  // removes all filters
