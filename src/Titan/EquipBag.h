#pragma once
#include <map>
#include <vector>

#include "Titan/Equipment.h"
#include "UISystem/UIManager.h"

// The bag of titans' equipment: three pages with the same tabs, of which one is open at a time.
enum : int { kTitanForge = 101, kTitanShop, kTitanWarehouse };
void TitanEquipBag_ChangeTab(int tab);
void TitanEquipBag_CloseForge();
void TitanEquipBag_CloseShop();
void TitanEquipBag_CloseWareHouse();
Page TitanEquipBag_Open(int tab);  // its page with the tabs, the others closed

// What can be forged, the most complete first: all of it, that of one position, or one series, a kind for each position.
void TitanEquipBag_Forge_OpenPage(int position = 0, std::map<int, int> series = {});
void TitanEquipBag_Forge_RefreshForgePage();
void TitanEquipBag_Forge_RefreshForgePageList();  // the next rows
void TitanEquipBag_Forge_Reset();
TitanEquipKinds TitanEquipBag_Forge_GetEquipsByPos(int position);
bool TitanEquipBag_Forge_SortByComplete(const TitanEquipKind& one, const TitanEquipKind& other);
