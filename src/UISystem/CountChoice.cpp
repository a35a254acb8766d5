/*
 * Slider, text field and buttons all send their wanted number through one function, which limits
 * it, writes it back to both displays and reports it.
 */
#include "UISystem/CountChoice.h"

#include <algorithm>

#include "UISystem/UI.h"

void UI_ChooseCount(const Node& parent, const CountControls& controls, int most, std::function<void(int count)> chosen) {
  Slider slider = UI_GetSlider(parent, controls.slider);
  EditBox field = UI_GetTextField(parent, controls.field);
  const std::function<void(double)> choose = [=, least = controls.least](double wanted) mutable {
    // Reads the maximum at each call, so a later setMaxPercent counts. std::max keeps the bounds
    // in order: a minimum of 1 and a maximum of 0 give 1.
    const int count = static_cast<int>(std::clamp<double>(wanted, least, std::max(least, slider.getMaxPercent())));
    slider.setPercent(count);
    field.setString(std::to_string(count));
    if (chosen) chosen(count);
  };
  // Must precede the first choice below, which is limited by this maximum.
  slider.setMaxPercent(most);
  slider.addEventListener([choose](const Slider& moved) { choose(moved.getPercent()); });
  field.addReturnListener([choose](const EditBox& typed) { choose(ToNumber(typed.getString())); });
  if (controls.add) OnTouch(parent, controls.add, [=] { choose(slider.getPercent() + 1.0); });
  if (controls.reduce) OnTouch(parent, controls.reduce, [=] { choose(slider.getPercent() - 1.0); });
  choose(std::max(controls.least, controls.first));
}
