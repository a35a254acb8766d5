#pragma once

// Divination in the bath house: the player selects a set, and after some time can claim a constellation of it.
int Constellation_GetSummonFunciontLimitLV();  // the required level of the bath house
bool Constellation_IsShowBathHouseFloat();     // returns whether a constellation can be claimed
void Constellation_OpenSummonPage();
void Constellation_RefreshSummonPanel();  // refreshes the sets
void Constellation_RefreshSummonPage();   // refreshes the four divination slots
void Constellation_SummonConsInQuene(int setID);
void Constellation_ShowSummonPreviewPage(int setID);
void Constellation_RefreshBuildingProgAndFloat();
