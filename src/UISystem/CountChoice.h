#pragma once
#include <functional>

#include "UISystem/Widgets.h"

// The player says how many: with a slider, a field and two buttons, which all show the same count.
struct CountControls {
  Control slider, field, add{}, reduce{};  // the buttons as the page has them
  int least = 1;
  int first = 0;  // what it begins with, when that is more than the least
};
// The slider holds the count; whoever has fewer to give later lowers its most.
void UI_ChooseCount(const Node& parent, const CountControls& controls, int most, std::function<void(int count)> chosen = {});
