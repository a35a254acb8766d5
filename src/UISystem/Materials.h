#pragma once
#include <string_view>
#include <vector>

#include "Enum/Item.h"
#include "UISystem/Widgets.h"
#include "core/GameData.h"
#include "host/Action.h"

// What it takes to raise a hero, on the pages that raise him.
struct Material {
  ItemCount price;
  int kind = USE_ITEM;
  Action source{};              // where more of it comes from
  bool marked = true;           // a blinking mark tells that it is short
  std::string_view building{};  // the picture of one that must rise first, instead of a price
};

// In the slots "Material1", "Material2"... that the panel has, which move to its middle. A slot has its Icon, its Count, the
// mark Short and the button Source.
void UI_ShowMaterials(const Node& panel, const std::vector<Material>& materials);

// He has risen: the panel "Rise" flies up with its RiseIcon, tells his RiseName, and lands on a widget of the page. Until
// then "Shield" takes every touch, and the page keeps showing what was.
void UI_ShowRise(const Node& page, const Node& target, Action landed);
bool UI_IsRising(const Node& page);
