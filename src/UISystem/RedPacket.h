#pragma once
#include <optional>
#include <string>

#include "UISystem/RewardShow.h"

struct RedPacket {
  std::optional<std::string> picture{};  // none: a red packet; "": no picture
  ItemList items{};                      // ten at most are shown
  Resources resources{};                 // shown when there are no items
  bool background = true;
  Action end{};  // in any case: once they have popped up, or something else has taken their place
};
// An effect opens the packet, then its contents pop up.
void Util_ShowRedBagOpen(RedPacket packet);
