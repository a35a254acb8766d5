#pragma once
#include <string>

#include "UISystem/UI.h"
#include "host/MapLevel.h"

// The foot of menus and pages about a tile: its coordinates (texts "X" and "Y"), a button for a bookmark ("Bookmark") and
// one that shares the tile in the chat ("Share"). Each control is optional.
void WorldmapBuilding_EventShareCord(const Node& button);  // shares the selected tile
void Tile_ShowFoot(const Node& panel, zgame::Tile tile, const std::string& title);
