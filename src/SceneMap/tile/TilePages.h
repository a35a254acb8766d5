#pragma once
#include "UISystem/UIManager.h"

// Pages about a tile: its menu, details, attacks and relocations. They close when the object on the tile leaves.
Page TilePage_Open(std::string_view page);  // works like UI_OpenAnew
void TilePages_Close();                     // also closes the ring menu

// Closes all pages about tiles and armies. The player can use the map beside them. So they close when the player taps the
// map again or another kingdom comes into view.
void MapPages_Close();
