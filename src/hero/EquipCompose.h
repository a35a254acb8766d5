#pragma once

// The page that raises a piece of a hero's equipment by a level.
void Hero_EquipCompose_Open(int heroID, int equipID, int place);
void Hero_EquipCompose_Refresh();
void Hero_EquipCompose_PlayLvupEffect();
