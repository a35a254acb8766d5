#pragma once
#include <cstdint>
#include <string>

#include "host/WildBuilding.h"

// The name, text and picture of a tile, for menus, pages and shared places.
struct TileLook {
  std::string name;  // "Fields", on water "Fields on an island"
  std::string text;  // what the player can do there
  std::string picture;
  int level = 0;              // as the player sees it
  bool dragonPoint = false;   // a watch post of the dragon battle, which needs a garrison
  int64_t soldiers = 0;       // the required size of the garrison
  std::string Title() const;  // "Lv.3 Fields"
};
TileLook LookOf(const zgame::CWildMapBuilding& resource);
TileLook LookOf(int ground);  // enGround_... or enPlusMapGID...

// The owner of a city. For the player's own city, this is the account data, which is newer than the data of the map.
struct CityLord {
  std::string name;
  int64_t power = 0;
};
CityLord LordOf(const zgame::CWildMapBuilding& city);
