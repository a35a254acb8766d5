#pragma once
#include <cstdint>
#include <string>

#include "host/WildBuilding.h"

// How a tile of the world map is called and shown, in menus, on information pages and in what is shared.
struct TileLook {
  std::string name;  // "Fields", on water "Fields on an island"
  std::string text;  // what one can do there
  std::string picture;
  int level = 0;              // as it is shown
  bool dragonPoint = false;   // of the dragon battle: a stronghold that needs a garrison
  int64_t soldiers = 0;       // so many of them
  std::string Title() const;  // "Lv.3 Fields"
};
TileLook LookOf(const zgame::CWildMapBuilding& resource);
TileLook LookOf(int ground);  // enGround_... or enPlusMapGID...

// Whose city it is. Of the player himself the game knows more than the map, which tells of a city as it comes into view.
struct CityLord {
  std::string name;
  int64_t power = 0;
};
CityLord LordOf(const zgame::CWildMapBuilding& city);
