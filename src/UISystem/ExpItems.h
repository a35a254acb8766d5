#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

// Items that bring experience, to titans and treasures alike: an item's INT_OpValue tells how much.

// Those that the player owns and a rise takes, in that order, and whether they are enough for it.
struct ExpItems {
  ItemList items;
  bool enough = false;
};
ExpItems ExpItemsFor(std::span<const int> ids, int64_t need);

// On the places "Item1", "Item2"... of a panel, each with its Icon, what it brings (Exp) and the mark "Plus" when the player
// has none. A touch uses one as soon as it begins. True: he owns any.
bool ExpItems_Show(const Node& panel, std::span<const int> ids, std::function<void(int item)> use);

// What a rise at once takes, before it is taken. While the question is open, it is asked again when what he owns changes.
void ExpItems_Confirm(std::string_view page, std::string_view text, const ExpItems& items, Action ok, Action askAgain);
