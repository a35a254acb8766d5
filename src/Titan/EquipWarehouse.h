#pragma once
#include <vector>

#include "Titan/Equipment.h"

// What the player has for his titans: pieces, drawings, materials. A filter shows some of them.
enum : int { kTitanPieces = 1, kTitanDrawings, kTitanMaterials };
void TitanEquipBag_Warehouse_OpenPage();
void TitanEquipBag_Warehouse_Reset();
void TitanEquipBag_Warehouse_SetCurPageList(int kind);
void TitanEquipBag_Warehouse_RefreshListView();
void TitanEquipBag_Warehouse_OnDesomRefresh();   // a piece was broken up: the pieces
void TitanEquipBag_Warehouse_OnComondRefresh();  // something was made: the drawings

// 0 lets all through.
using TitanPieces = std::vector<protocol::TitanEquip>;
TitanPieces TitanEquipBag_Warehouse_GetEquipsByPos(int position, TitanPieces pieces);
TitanPieces TitanEquipBag_Warehouse_GetEquipsByQuality(int quality, TitanPieces pieces);
std::vector<int> TitanEquipBag_WarehouseFilter2_GetItemIDsByGrade(int grade, std::vector<int> items);
bool TitanEquipBag_SortInWarehouse(const protocol::TitanEquip& one, const protocol::TitanEquip& other);
bool TitanEquipBag_Warehouse_SortItemList(int one, int other);

// The filter of pieces, by position and grade, and that of the rest, by grade.
void TitanEquipBag_WarehouseFilter_OpenPage();
void TitanEquipBag_WarehouseFilter_RefreshPage();
void TitanEquipBag_WarehouseFilter_RefreshPos();
void TitanEquipBag_WarehouseFilter_RefreshGrades();
void TitanEquipBag_WarehouseFilter2_OpenPage();
void TitanEquipBag_WarehouseFilter2_RefreshGrades();
