#pragma once

// The page on which the player selects a titan's equipment for one position and sees its bonuses. It opens only if the
// player has a piece that the titan can wear there.
void Titan_EquipmentReplace_OpenPage(int position, int titanId);
void Titan_EquipmentReplace_Reset();

// Refresh the open page or one of its parts.
void Titan_EquipmentReplace_RefreshEquip();
void Titan_EquipmentReplace_RefreshEquipList();
void Titan_EquipmentReplace_RefreshBuff();
void Titan_EquipmentReplace_RefreshSuitBuff();
