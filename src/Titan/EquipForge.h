#pragma once
#include <utility>

// The forge for titan equipment. A piece needs a drawing and materials, which the player can compose here, too.
void TitanEquipmentForge_OpenPage(int equipId);
void TitanEquipmentForge_Reset();
void TitanEquipmentForge_RefreshEquipPanel();
void TitanEquipmentForge_RefreshListView();

void TitanEquipmentForge_ComposeMaterialOpenPage(int itemId);
void TitanEquipmentForge_RefreshComposeMaterial();
int TitanEquipmentForge_GetMaterialQuality();                 // of the selected material, from 2 to 6
std::pair<int, int> TitanEquipmentForge_GetMaterialItemID();  // the item that is used up, and the new one

void TitanEquipmentForge_PaperComposeOpenPage(int drawing);
void TitanEquipmentForge_RefreshPaperCompose();
