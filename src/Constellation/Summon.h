#pragma once

// Constellations are divined in the bath house: a set is chosen, and after a while one of it can be taken.
int Constellation_GetSummonFunciontLimitLV();  // the level of the bath house that opens it
bool Constellation_IsShowBathHouseFloat();     // a divination has finished
void Constellation_OpenSummonPage();
void Constellation_RefreshSummonPanel();  // the sets
void Constellation_RefreshSummonPage();   // the four places
void Constellation_SummonConsInQuene(int setID);
void Constellation_ShowSummonPreviewPage(int setID);
void Constellation_RefreshBuildingProgAndFloat();
