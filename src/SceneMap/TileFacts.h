#pragma once
#include <string>

#include "SceneMap/MapTarget.h"
#include "UISystem/Widgets.h"

namespace protocol {
class ResTileDetail;
}

// What a tile is, written into a menu of either style by the names of its controls. A menu shows those that it has.
std::string TileFacts_Show(const Node& menu, const MapTarget& target);  // answers the tile's title
void TileFacts_ShowResource(const Node& menu, const MapTarget& target, const protocol::ResTileDetail& resource);

// A button with one of the tile's functions; its "Marches" tells how many marches are left for it.
void TileFacts_ShowFunction(const Node& button, int function, const MapTarget& target);
