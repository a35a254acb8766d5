#pragma once
#include <functional>

#include "UISystem/Widgets.h"

// Lets the player choose a number with a slider, a text field and two buttons. Slider and field show the same number.
struct CountControls {
  Control slider, field, add{}, reduce{};  // the two buttons are optional
  int least = 1;
  int first = 0;  // the initial number, if it is larger than the minimum
};
// Calls `chosen` at once and after each change. The slider holds the number. To lower the maximum later, use setMaxPercent.
void UI_ChooseCount(const Node& parent, const CountControls& controls, int most, std::function<void(int count)> chosen = {});
