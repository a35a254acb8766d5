#pragma once
#include <functional>
#include <string>
#include <string_view>

// The player chooses how many, from 1 to most, and the operation gets his choice:
//   Util_ExchangeMoreOpen(item, most, Buy, {.title = "LC_COMMON_Get", .price = PriceOf});
struct QuantityOptions {
  std::string_view title = "LC_OTHER_exchange_code_button";  // text keys
  std::string_view caption = "LC_COMMON_Ok";
  std::string_view name = {};  // instead of the item's own
  int least = 1, first = 0;    // what he can't go below, and what it begins with when that is more
  int limit = 0;               // "at most so many at once", told to him
  std::function<std::string(int count)> price = {}, value = {};  // what so many cost, and what they give
  std::string_view valueIcon = {};
};
void Util_ExchangeMoreOpen(int itemId, int most, std::function<void(int count)> chosen, const QuantityOptions& options = {});
