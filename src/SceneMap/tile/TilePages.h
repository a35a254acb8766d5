#pragma once
#include "UISystem/UIManager.h"

// Whatever is open about a place on the map: its menu, whose it is, what is fought or sent there. It goes with the thing
// that stands there.
Page TilePage_Open(std::string_view page);  // as UI_OpenAnew does
void TilePages_Close();                     // all of them, the ring around a tile too

// These pages leave the map in reach, as that of an army does: all go as soon as the player chooses another place, or
// another map comes into view.
void MapPages_Close();
