#pragma once
#include <cstdint>
#include <string>

// What a red packet is and costs that players hand out in the public channels.
struct RedBag {
  std::string picture = "ui_button_redbag.png";
  int64_t diamonds = 0;
  int configID = 0, itemID = 0;
};
RedBag Chat_Helper_GetCurRedBagInfo();
RedBag Chat_Helper_GetEventRedBagInfo();  // of the running event; its item is 0 while no event has one
