/*
 * Fills the two tabs of a page that a pair of events shares, marks the tab of the shown event, and
 * passes a tap on the other one to `open`.
 */
#include "event/ranks/PairedEvents.h"

void PairTabs_Show(const EventPage& page, const EventPair& pair, void (*open)(int type)) {
  const Node bar = UI_GetNode(page, "Tabs");
  for (int i = 0; i < 2; ++i) {
    const auto& [type, caption] = pair.tabs[i];
    const Button button = UI_GetButton(bar, "Tab" + std::to_string(i + 1));
    button.setTitleText(GetGameTextChar(caption));
    Show(button, "Chosen", type == page.type);
    // Captures copies, because the handler outlives this call.
    button.addTouchEventListener([open, type = type, shown = page.type] {
      if (type != shown) open(type);
    });
  }
}
