#pragma once
#include <cstdint>
#include <string_view>

#include "UISystem/Changed.h"
#include "core/Waiting.h"

// Request to use or buy items, and show the spinner. `parameter` says what the item is for; the response returns it.
void Util_UseItem(int itemId, int64_t count, std::string_view parameter = {});
void Util_BuyItem(int itemId, int64_t count);  // buys the items for diamonds and puts them into the bag
// Uses the given number of items. Buys missing ones for diamonds and uses them too.
void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter = {});
extern Wanted g_itemUsed, g_itemBought;   // the pending responses
extern Changed Items_Used, Items_Bought;  // run when a response has arrived; the server sends the changed items before it
