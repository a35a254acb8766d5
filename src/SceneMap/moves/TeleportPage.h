#pragma once
#include <functional>
#include <string>

#include "UISystem/UIManager.h"

// What a move of the city takes.
struct TeleportCost {
  int item = 0;            // one of these, or its price
  std::string notice{};    // what the player should know
  bool neverSold = false;  // the server lets him move without one
};

// The page on which the player agrees to it.
struct TeleportPage {
  int server = 0;                      // where the city goes
  std::function<TeleportCost()> cost;  // asked again whenever his items change
  Action move;
};
Page TeleportPage_Open(const TeleportPage& teleport);
