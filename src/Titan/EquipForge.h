#pragma once
#include <utility>

// A piece of titans' equipment is forged from a drawing and materials, which can be made too.
void TitanEquipmentForge_OpenPage(int equipId);
void TitanEquipmentForge_Reset();
void TitanEquipmentForge_RefreshEquipPanel();
void TitanEquipmentForge_RefreshListView();

void TitanEquipmentForge_ComposeMaterialOpenPage(int itemId);
void TitanEquipmentForge_RefreshComposeMaterial();
int TitanEquipmentForge_GetMaterialQuality();                 // that is chosen, from 2 to 6
std::pair<int, int> TitanEquipmentForge_GetMaterialItemID();  // what is used up, and what it brings

void TitanEquipmentForge_PaperComposeOpenPage(int drawing);
void TitanEquipmentForge_RefreshPaperCompose();
