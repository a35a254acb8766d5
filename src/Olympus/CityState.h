#pragma once
#include <cstdint>

// War or peace at the royal city or a temple, as shown on pages.
struct CityState {
  const char *sign, *text;  // image and text key
  int64_t end = 0;  // server time in ms when the war ends or, during peace, when the next one starts; 0 to show no time
};
// Return the state of the royal city in the kingdom in view. With `kingdomsFight`, a war is shown as a kingdom war.
CityState RoyalCityState();
CityState RoyalCityState(bool kingdomsFight);
