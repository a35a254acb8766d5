#pragma once
#include <vector>

namespace protocol {
class RuneInfo;
}
namespace zgame {
class CGear;
}

// The storeroom shows the player's gear, runes and materials.
void Gear_SwithToBag();
void Gear_RefreshCurrViewBagPage();
int Gear_GetCurrViewBagPage();  // 1 gear, 2 runes, 3 materials
void Gear_RefreRuneBag();       // refreshes the page if it shows runes

// Gear and runes can be filtered by type.
void Gear_OpenBagFilterPage();
void Gear_OpenRuneBagFilterPage();
bool Gear_GetFilterON();
bool Gear_GetRuneFilterON();
std::vector<zgame::CGear> Gear_GetGearList();
std::vector<protocol::RuneInfo> Gear_GetRuneList();
bool Gear_GetRuneFilteON();  // always false; Gear_GetRuneFilterON returns whether runes are filtered

int Gear_GetGearBagSize();
void Gear_SetGearBagSize(int count);
std::vector<int> Gear_GetGearMatList();  // the IDs of the materials that the player has
