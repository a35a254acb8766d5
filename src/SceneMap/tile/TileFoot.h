#pragma once
#include <string>

#include "UISystem/UI.h"
#include "host/MapLevel.h"

// At the foot of every menu and page about a tile: its coordinates (texts "X" and "Y"), the bookmark (button "Bookmark")
// and what shares it in the chat (button "Share"). A panel may lack each of them.
void WorldmapBuilding_EventShareCord(const Node& button);  // the tile that was tapped
void Tile_ShowFoot(const Node& panel, zgame::Tile tile, const std::string& title);
