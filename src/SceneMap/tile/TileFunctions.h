#pragma once
#include <string_view>
#include <vector>

#include "SceneMap/tile/TileMenu.h"

// Returns the commands for a tile: rows of up to three MENUFUNC_..., as the page shows them.
std::vector<std::vector<int>> TileMenu_Rows(const MapTarget& target);

// How a menu shows a command.
struct MenuLook {
  std::string_view caption{};  // a text key
  std::string_view picture{};  // for the ring menu
  bool fights = false;         // shows a red button
};
struct MenuEntry {
  MenuLook look;
  int count = -1;  // marches or scouts that are left, shown on the button; -1 to show none
  bool grey = false;
  TileChoice choice;
};
MenuEntry TileMenu_Entry(int function, const MapTarget& target);

int64_t TileMenu_Holder(const MapTarget& target);  // the player whose troops are on the tile, or else its owner; 0 for none
int WorldMap_GetSeaPVPMarchCnt();                  // the marches that a player can have at the same time in the sea battle
