#pragma once
#include <string_view>

#include "UISystem/Widgets.h"
#include "host/WildBuilding.h"

// The map label of an object on the world map: name, bars and countdowns. Each refresh shows the parts that it needs from a
// layout:
//   MapLabel label(city, "UI/Map_ui");
//   Write(label.Show("Name"), "Text", "Kora");
// A part is created when it is first shown, because most objects never need most parts. If a menu has hidden the label, a
// refresh doesn't show it again.
class MapLabel {
 public:
  MapLabel(const zgame::CWildMapBuilding& thing, std::string_view layout);  // hides all parts
  Node Show(std::string_view part);

 private:
  zgame::CWildMapBuilding m_thing;
  std::string_view m_layout;
};

// Fills a health bar. Its color is green, yellow or red.
void MapLabel_ShowHealth(const LoadingBar& bar, int64_t now, int64_t most);
int WorldMapView_GetSeaBattleMaxHP();  // maximum health of a ship's hull; -1 if unknown
