#pragma once

// The player's titans: their repair and the missions that awaken them.
bool Titan_HasRepairTitan();  // one lacks stamina
bool Titan_HasRepairProg();   // a repair runs
void Titan_OpenTianMainPage();
void Titan_OpenRepairBuildingPage();
void Titan_OpenDetailPageByID(int titanID);  // of the player's own, or of those that he may still get
bool TitanTask_HasAvailableTask();
void TitanTask_OpenAwakenPage();

void Titan_InitTitanDataAfterSecWaveMsg();  // the titans that the player doesn't own yet
void TitanDetail_RefreshSubTab();
void TitanEquipBag_Shop_RefreshCoins();
void TitanEquipBag_Shop_RefreshDiamond();
