#pragma once

// The page of the equipment that the player has found in the current dungeon run. Eight pieces can be equipped at once.
void Event_RoguelikeMain_OpenEquipPage();
void Event_RoguelikeMain_RefreshEquipList();  // refreshes the open page
void Event_RoguelikeMain_RefreshEquipInfo(int equipID);
bool Event_RoguelikeMain_IsEquipOn(int equipID);
