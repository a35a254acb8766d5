#pragma once
#include <vector>

// The list of gear that can be forged. `buffIDs` are bonuses to look for. gearType: 1 to 6, or 7 for all types, which needs
// at least three buffIDs. With fewer, and with 0, the list opens with type 1.
void Gear_SwitchToForgeList(int gearType = 0, const std::vector<int>& buffIDs = {});
void Gear_RefreshForgeList();                                 // shows the last search result
void Gear_RefreshForgeFilterPanel(bool withProgress = true);  // withProgress: also shows the state of the forge
void Gear_OpenAdvFilterPage();                                // lets the player choose the bonuses to look for
void Gear_GetSortedGears();                                   // searches again, but doesn't refresh the page

// The filter, which the host stores.
void Gear_SetFilterType(int type);  // adds a type; above 6: all types
void Gear_ClearFilterType();
std::vector<int> Gear_GetFilterType();
void Gear_SetFilterQuality(int quality);
int Gear_GetFilterQuality();
void Gear_SetFilterBuff(int buffID);
void Gear_RemoveFilterBuff(int buffID);
void Gear_ClearFilterBuff();
int Gear_GetFilterBuffSize();
std::vector<int> Gear_GetFilterBuff();
