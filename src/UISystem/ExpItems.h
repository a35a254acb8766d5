#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

// Items that give experience to titans and treasures. The column INT_OpValue contains the amount.

// The owned items that a level-up uses, in the order of use, and whether they give enough experience.
struct ExpItems {
  ItemList items;
  bool enough = false;
};
ExpItems ExpItemsFor(std::span<const int> ids, int64_t need);

// Fills the cells "Item1", "Item2"... of a panel with an Icon, the experience (Exp) and the blinking mark "Plus" if the
// player has none. `use` runs as soon as a touch begins, even if the player has no such item. Returns whether the player has
// any of the items.
bool ExpItems_Show(const Node& panel, std::span<const int> ids, std::function<void(int item)> use);

// Asks the player to confirm a level-up, and lists the items that it uses. Calls askAgain if the player's items change while
// the page is open, and closes the page if `items` is empty.
void ExpItems_Confirm(std::string_view page, std::string_view text, const ExpItems& items, Action ok, Action askAgain);
