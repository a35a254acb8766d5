#pragma once
#include <cstdint>
#include <string_view>

// Uses that many of an item and buys with diamonds whatever the player lacks.
void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter = {});
