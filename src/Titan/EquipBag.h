#pragma once
#include <map>
#include <vector>

#include "Titan/Equipment.h"
#include "UISystem/UIManager.h"

// The bag of titan equipment: three pages with the same tabs. Only one of them is open at a time.
enum : int { kTitanForge = 101, kTitanShop, kTitanWarehouse };
void TitanEquipBag_ChangeTab(int tab);
void TitanEquipBag_CloseForge();
void TitanEquipBag_CloseShop();
void TitanEquipBag_CloseWareHouse();
Page TitanEquipBag_Open(int tab);  // opens the page of this tab and closes the others

// The page with the equipment that can be forged: all kinds, those for one position, or one series. The kinds for which the
// player has the most materials come first. `series` contains an equipment ID for each position.
void TitanEquipBag_Forge_OpenPage(int position = 0, std::map<int, int> series = {});
void TitanEquipBag_Forge_RefreshForgePage();
void TitanEquipBag_Forge_RefreshForgePageList();  // adds the next rows
void TitanEquipBag_Forge_Reset();
TitanEquipKinds TitanEquipBag_Forge_GetEquipsByPos(int position);
bool TitanEquipBag_Forge_SortByComplete(const TitanEquipKind& one, const TitanEquipKind& other);
