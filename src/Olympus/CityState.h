#pragma once
#include <cstdint>

// War or peace over the royal city, or a temple, of the map in view.
struct CityState {
  const char *sign, *text;  // a picture and a text key
  int64_t end = 0;          // of the war or, in peace, until the next one; 0: nobody knows
};
CityState RoyalCityState();                    // for whoever looks at that map
CityState RoyalCityState(bool kingdomsFight);  // when kingdoms fight each other, they fight for its royal city too
