#pragma once
#include <vector>

// The page that levels up a piece of a hero's equipment.
void Hero_EquipCompose_Open(int heroID, int equipID, int place);
void Hero_EquipCompose_Refresh();
void Hero_EquipCompose_PlayLvupEffect();  // plays an effect, then closes the page
void Hero_EquipCompose_Close();
std::vector<int> Hero_EquipCompose_GetHasValType(int equipID);  // the attributes that this equipment raises
