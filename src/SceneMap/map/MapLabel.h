#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/WildBuilding.h"

// What floats above a thing on the world map: a name, bars, count-downs. It is painted anew, in the parts that a layout
// holds: MapLabel label(city, "UI/Map_ui"); Write(label.Show("Name"), "Text", "Kora");
// Each part is made when it is first shown, as most of the many things on the map never need most of them. A label that
// gives way to a menu stays hidden, however often it is painted.
class MapLabel {
 public:
  MapLabel(const zgame::CWildMapBuilding& thing, std::string_view layout);  // nothing shows yet
  Node Show(std::string_view part);

 private:
  zgame::CWildMapBuilding m_thing;
  std::string_view m_layout;
};

// A bar that tells by its colour how bad it is.
void MapLabel_ShowHealth(const LoadingBar& bar, int64_t now, int64_t most);
int WorldMapView_GetSeaBattleMaxHP();  // of a ship's hull; -1 when nobody knows
