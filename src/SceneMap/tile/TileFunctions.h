#pragma once
#include <string_view>
#include <vector>

#include "SceneMap/tile/TileMenu.h"

// What the player may do on a tile of the world map: rows of up to three MENUFUNC_, as its menu shows them.
std::vector<std::vector<int>> TileMenu_Rows(const MapTarget& target);

// How one of them is offered.
struct MenuLook {
  std::string_view caption{};  // a text of the game
  std::string_view picture{};  // in the ring
  bool fights = false;         // a red button
};
struct MenuEntry {
  MenuLook look;
  int count = -1;  // marches left for it; -1: it needs none
  bool grey = false;
  TileChoice choice;
};
MenuEntry TileMenu_Entry(int function, const MapTarget& target);

int64_t TileMenu_Holder(const MapTarget& target);  // whose troops stand there, or whose it is; 0: nobody's
int WorldMap_GetSeaPVPMarchCnt();                  // marches that a player may have on the way in the sea battle
