#pragma once
#include <cstdint>

// War or peace at the royal city or a temple, as shown on pages.
struct CityState {
  const char *sign, *text;  // image and text key
  int64_t end = 0;          // server time in ms when the war ends or, during peace, when the next one starts; 0 if unknown
};
CityState RoyalCityState();                    // for the kingdom in view
CityState RoyalCityState(bool kingdomsFight);  // whether a kingdom war is running; it is also about the royal city
