#pragma once
#include <string>

// The page on which the player selects a series of titan equipment. The forge then lists its four pieces.
void TitanEquipmentSuit_OpenPage();
void TitanEquipmentSuit_RefreshSeriesList();
void TitanEquipmentSuit_SetCurSelectSeries(int series);
void TitanEquipmentSuit_Reset();
std::string TitanEquipmentSuit_GetSeriesNameBySeries(int series);  // a text key; "" for none
