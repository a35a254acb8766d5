#pragma once
#include <functional>
#include <string>
#include <string_view>

// Lets the player choose a number of items, up to `most`, and passes it to `chosen`:
//   Util_ExchangeMoreOpen(item, most, Buy, {.title = "LC_COMMON_Get", .price = PriceOf});
struct QuantityOptions {
  std::string_view title = "LC_OTHER_exchange_code_button";  // a text key, like `caption` and `name`
  std::string_view caption = "LC_COMMON_Ok";
  std::string_view name = {};                                    // replaces the item's own name
  int least = 1, first = 0;                                      // the minimum, and the initial number if it is larger
  int limit = 0;                                                 // shows "You can open up to ..." if it isn't 0
  std::function<std::string(int count)> price = {}, value = {};  // the texts for the cost and the value of the chosen number
  std::string_view valueIcon = {};
};
void Util_ExchangeMoreOpen(int itemId, int most, std::function<void(int count)> chosen, const QuantityOptions& options = {});
