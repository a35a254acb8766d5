#pragma once

// The bath house summons constellations for heroes.
int Constellation_GetSummonFunciontLimitLV();  // the level of the bath house that opens it
bool Constellation_IsShowBathHouseFloat();     // a summon has finished
void Constellation_OpenSummonPage();
