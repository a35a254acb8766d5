#pragma once

// What a titan may wear at a position, and what each piece gives him.
void Titan_EquipmentReplace_OpenPage(int position, int titanId);
void Titan_EquipmentReplace_Reset();

// The open page, and its parts.
void Titan_EquipmentReplace_RefreshEquip();
void Titan_EquipmentReplace_RefreshEquipList();
void Titan_EquipmentReplace_RefreshBuff();
void Titan_EquipmentReplace_RefreshSuitBuff();
