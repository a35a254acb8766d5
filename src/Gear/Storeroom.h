#pragma once
#include <vector>

namespace protocol {
class RuneInfo;
}
namespace zgame {
class CGear;
}

// The storeroom of the gear, with the runes and the materials.
void Gear_SwithToBag();
void Gear_RefreshCurrViewBagPage();
int Gear_GetCurrViewBagPage();  // 1 gear, 2 runes, 3 materials
void Gear_RefreRuneBag();       // the runes, while they are shown

// Each tab but the last can be narrowed to a type.
void Gear_OpenBagFilterPage();
void Gear_OpenRuneBagFilterPage();
bool Gear_GetFilterON();
bool Gear_GetRuneFilterON();
std::vector<zgame::CGear> Gear_GetGearList();
std::vector<protocol::RuneInfo> Gear_GetRuneList();
bool Gear_GetRuneFilteON();  // runes elsewhere have no filter: false

int Gear_GetGearBagSize();
void Gear_SetGearBagSize(int count);
std::vector<int> Gear_GetGearMatList();  // the materials that the player has
