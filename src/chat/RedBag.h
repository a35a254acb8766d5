#pragma once
#include <cstdint>
#include <string>

// What a red bag of the running event is and costs; its item is 0 while no event has one.
struct RedBag {
  std::string picture = "ui_button_redbag.png";
  int64_t diamonds = 1;
  int configID = 0, itemID = 0;
};
RedBag Chat_Helper_GetEventRedBagInfo();
