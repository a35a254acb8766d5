#pragma once
#include <vector>

// The list of all gear that can be forged. It opens with one type, 1 unless told, or with all when three bonuses narrow them.
void Gear_SwitchToForgeList(int gearType = 0, const std::vector<int>& buffIDs = {});
void Gear_RefreshForgeList();                                 // what was found before, painted again
void Gear_RefreshForgeFilterPanel(bool withProgress = true);  // the choices, and what the forge does
void Gear_OpenAdvFilterPage();                                // by bonuses
void Gear_GetSortedGears();                                   // finds them anew

// What is listed. The host keeps it.
void Gear_SetFilterType(int type);  // adds one; above 6: all
void Gear_ClearFilterType();
std::vector<int> Gear_GetFilterType();
void Gear_SetFilterQuality(int quality);
int Gear_GetFilterQuality();
void Gear_SetFilterBuff(int buffID);
void Gear_RemoveFilterBuff(int buffID);
void Gear_ClearFilterBuff();
int Gear_GetFilterBuffSize();
std::vector<int> Gear_GetFilterBuff();
