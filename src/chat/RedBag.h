#pragma once
#include <cstdint>
#include <string>

// A red packet is a gift that a player hands out in a public channel.
struct RedBag {
  std::string picture = "ui_button_redbag.png";
  int64_t diamonds = 0;
  int configID = 0, itemID = 0;
};
RedBag Chat_Helper_GetCurRedBagInfo();
RedBag Chat_Helper_GetEventRedBagInfo();  // for the running event; itemID is 0 if no event has red packets
