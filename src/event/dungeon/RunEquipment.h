#pragma once

// What a run has brought to wear: eight pieces at a time.
void Event_RoguelikeMain_OpenEquipPage();
void Event_RoguelikeMain_RefreshEquipList();  // the open page
void Event_RoguelikeMain_RefreshEquipInfo(int equipID);
bool Event_RoguelikeMain_IsEquipOn(int equipID);
