#pragma once
#include <functional>
#include <string>

#include "UISystem/UIManager.h"

// The cost of a relocation.
struct TeleportCost {
  int item = 0;            // one item with this ID; a player without one pays its price
  std::string notice{};    // a hint for the player
  bool neverSold = false;  // the page shows no price, because the server allows the relocation without the item
};

// The page on which the player confirms the cost of a relocation.
struct TeleportPage {
  int server = 0;                      // the target kingdom
  std::function<TeleportCost()> cost;  // called again whenever the player's items change
  Action move;
};
Page TeleportPage_Open(const TeleportPage& teleport);
