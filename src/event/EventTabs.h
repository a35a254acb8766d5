#pragma once
#include <string_view>
#include <vector>

#include "event/EventPage.h"

// The tabs of an event page. The layout has a panel "Tabs" with the buttons Tab1, Tab2... Each contains the selection mark
// Chosen. A tab with rewards can also contain a red dot Red, or a Glow, which is hidden while the tab is selected. Call
// EventTabs_Show in the `paint` function of the page. It also refreshes the selected tab:
//   EventTabs_Show(page, {{"LC_QUEST_Quest", "Quests", PaintQuests},
//                         {"LC_EVENT_Exchange_Item", "Store", PaintStore, {AskStore}}});
struct EventTab {
  std::string_view caption, panel;    // a text key, and the control that is visible while the tab is selected
  EventPaint paint;                   // refreshes the tab
  std::vector<EventAsk> asks = {};    // requested at each tap on the tab, which opens after the responses
  bool (*mayOpen)() = nullptr;        // returns false if the tab can't open, after telling the player why
  bool (*waits)(int type) = nullptr;  // returns whether something can be claimed
};
void EventTabs_Show(const EventPage& page, const std::vector<EventTab>& tabs);
void EventTabs_Choose(const Page& page, int eventType, int tab);  // `tab` starts at 1
