#pragma once
#include <cstdint>
#include <string_view>

#include "UISystem/Changed.h"
#include "core/Waiting.h"

// Requests about items; each shows the waiting indicator. The parameter says what the item is for.
void Util_UseItem(int itemId, int64_t count, std::string_view parameter = {});
void Util_BuyItem(int itemId, int64_t count);  // with diamonds, into the bag
// Uses that many and buys with diamonds whatever the player lacks.
void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter = {});
extern Wanted g_itemUsed, g_itemBought;   // the answers, which bring the parameter back
extern Changed Items_Used, Items_Bought;  // they have come, after what they changed
