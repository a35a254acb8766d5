#pragma once

// What a piece of titan equipment gives. The ID is its own, or that of the item that is a drawing of it.
enum { kTitanEquipOfEquipment = 1, kTitanEquipOfItem };
void TitanEquipInfo_OpenPage(int id, int idKind = kTitanEquipOfEquipment);
