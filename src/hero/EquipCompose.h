#pragma once
#include <vector>

// The page that raises a piece of a hero's equipment by a level.
void Hero_EquipCompose_Open(int heroID, int equipID, int place);
void Hero_EquipCompose_Refresh();
void Hero_EquipCompose_PlayLvupEffect();  // and closes it
void Hero_EquipCompose_Close();
std::vector<int> Hero_EquipCompose_GetHasValType(int equipID);  // the attributes that the piece has
