#pragma once
#include <vector>

#include "Titan/Equipment.h"

// The warehouse for titan equipment: pieces, drawings and materials. The player can filter them.
enum : int { kTitanPieces = 1, kTitanDrawings, kTitanMaterials };
void TitanEquipBag_Warehouse_OpenPage();
void TitanEquipBag_Warehouse_Reset();
void TitanEquipBag_Warehouse_SetCurPageList(int kind);
void TitanEquipBag_Warehouse_RefreshListView();
void TitanEquipBag_Warehouse_OnDesomRefresh();  // called when a piece has changed: shows all pieces
// Called after forging, and after composing or dissolving items: shows all drawings.
void TitanEquipBag_Warehouse_OnComondRefresh();

// Filter a list. 0 returns the whole list.
using TitanPieces = std::vector<protocol::TitanEquip>;
TitanPieces TitanEquipBag_Warehouse_GetEquipsByPos(int position, TitanPieces pieces);
TitanPieces TitanEquipBag_Warehouse_GetEquipsByQuality(int quality, TitanPieces pieces);
std::vector<int> TitanEquipBag_WarehouseFilter2_GetItemIDsByGrade(int grade, std::vector<int> items);
bool TitanEquipBag_SortInWarehouse(const protocol::TitanEquip& one, const protocol::TitanEquip& other);
bool TitanEquipBag_Warehouse_SortItemList(int one, int other);

// The page that filters pieces by position and grade, and the one that filters drawings and materials by grade (Filter2).
void TitanEquipBag_WarehouseFilter_OpenPage();
void TitanEquipBag_WarehouseFilter_RefreshPage();
void TitanEquipBag_WarehouseFilter_RefreshPos();
void TitanEquipBag_WarehouseFilter_RefreshGrades();
void TitanEquipBag_WarehouseFilter2_OpenPage();
void TitanEquipBag_WarehouseFilter2_RefreshGrades();
