#pragma once
#include <optional>
#include <string>

#include "UISystem/RewardShow.h"

// A red packet with gifts, which opens in front of the player.
struct RedPacket {
  std::optional<std::string> picture{};  // not set: a red packet; "": no picture
  ItemList items{};                      // up to ten are shown
  Resources resources{};                 // shown when there are no items
  bool background = true;
  Action end{};  // runs when the packet's page closes, for whatever reason
};
// Plays an effect that opens the packet, then shows its contents.
void Util_ShowRedBagOpen(RedPacket packet);
