#pragma once
#include "UISystem/UIManager.h"

// Whatever is open about a place on the map: its menu, whose it is, what is fought or sent there. It leaves the map in
// reach, so it goes as soon as the player chooses another place, or another map comes into view.
Page TilePage_Open(std::string_view page);  // as UI_OpenAnew does
void TilePages_Close();                     // all of them, the ring around a tile too
