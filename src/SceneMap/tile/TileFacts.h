#pragma once
#include <string>

#include "SceneMap/tile/MapTarget.h"
#include "UISystem/Widgets.h"

namespace protocol {
class ResTileDetail;
}

// What a tile is, written into a menu of either style by the names of its controls.
std::string TileFacts_Show(const Node& menu, const MapTarget& target);  // answers the tile's title
void TileFacts_ShowResource(const Node& menu, const MapTarget& target, const protocol::ResTileDetail& resource);

// The foot of a menu: where the tile lies, and what keeps it and tells others of it.
void SetWildMenuShareCoordPanel(const Node& menu, const MapTarget& target, const std::string& title);

// A button with one of the tile's functions; its "Marches" tells how many marches are left for it.
void SetSingleButtonByFunctionIndex(const Node& button, int function, const MapTarget& target);
