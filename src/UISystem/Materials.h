#pragma once
#include <string_view>
#include <vector>

#include "Enum/Item.h"
#include "UISystem/Widgets.h"
#include "core/GameData.h"
#include "host/Action.h"

// A material that the player needs, for example to improve a hero or a piece of gear.
struct Material {
  ItemCount price;
  int kind = USE_ITEM;
  Action source{};              // opens a place where the player can get more
  bool marked = true;           // whether a blinking mark appears if the player has too few
  std::string_view building{};  // the picture of a building that must reach a higher level first; it replaces the price
};

// Fills the slots "Material1", "Material2"... of a panel and centers the used ones. Each slot has an Icon, a Count, the mark
// Short and the button Source.
void UI_ShowMaterials(const Node& panel, const std::vector<Material>& materials);

// Plays the animation after a hero was upgraded: the panel "Rise" moves up with its RiseIcon, shows its RiseName and flies
// to `target`. Until then, "Shield" blocks all touches, and the page must keep its old contents. `landed` refreshes it.
void UI_ShowRise(const Node& page, const Node& target, Action landed);
bool UI_IsRising(const Node& page);
