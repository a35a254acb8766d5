#pragma once
#include <string_view>

#include "event/EventPage.h"

// Two events that share their pages, such as one for the whole time and one for each day. Each has a tab. The layout has a
// panel "Tabs" as in event/EventTabs.h.
struct EventPair {
  struct Tab {
    int type;
    std::string_view caption;  // a text key
  } tabs[2];
  int PlaceOf(int type) const { return type == tabs[1].type; }
};
// The function `open` must check whether the event of the tapped tab still runs.
void PairTabs_Show(const EventPage& page, const EventPair& pair, void (*open)(int type));
