#pragma once
#include <string_view>

#include "event/EventPage.h"

// Two events that belong together, such as one for the whole time and one for each day, share their pages: each has a tab.
// An open page that is opened for the other event moves there. The layout has a panel "Tabs" as in event/EventTabs.h.
struct EventPair {
  struct Tab {
    int type;
    std::string_view caption;  // a text key
  } tabs[2];
  int PlaceOf(int type) const { return type == tabs[1].type; }
};
// The touched tab's event may be over: who opens it looks.
void PairTabs_Show(const EventPage& page, const EventPair& pair, void (*open)(int type));
