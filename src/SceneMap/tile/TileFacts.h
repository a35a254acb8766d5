#pragma once
#include <string>

#include "SceneMap/tile/MapTarget.h"
#include "UISystem/Widgets.h"

namespace protocol {
class ResTileDetail;
}

// Fills the menu of a tile. The ring menu and the page use the same names of controls.
std::string TileFacts_Show(const Node& menu, const MapTarget& target);  // returns the title of the tile
void TileFacts_ShowResource(const Node& menu, const MapTarget& target, const protocol::ResTileDetail& resource);

// Fills the foot of a menu: the coordinates, the bookmark and the share button.
void SetWildMenuShareCoordPanel(const Node& menu, const MapTarget& target, const std::string& title);

// Sets up the button of a command. Its text "FreeMarches" shows how many marches are left.
void SetSingleButtonByFunctionIndex(const Node& button, int function, const MapTarget& target);
