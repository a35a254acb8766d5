#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Requests about items; each shows the waiting indicator. The parameter says what the item is for.
void Util_UseItem(int itemId, int64_t count, std::string_view parameter = {});
void Util_BuyItem(int itemId, int64_t count);  // with diamonds, into the bag
// Uses that many and buys with diamonds whatever the player lacks.
void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter = {});
bool ItemUse_IsFor(const std::string& parameter);  // the answer brings it back: true once for each request
