#pragma once
#include <string>

// Chooses a series, whose four pieces the forge list then shows.
void TitanEquipmentSuit_OpenPage();
void TitanEquipmentSuit_RefreshSeriesList();
void TitanEquipmentSuit_SetCurSelectSeries(int series);
void TitanEquipmentSuit_Reset();
std::string TitanEquipmentSuit_GetSeriesNameBySeries(int series);  // a text key; "" for none
