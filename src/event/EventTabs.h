#pragma once
#include <string_view>
#include <vector>

#include "event/EventPage.h"

// The tabs of an event's page. The layout has a panel "Tabs" with the buttons Tab1, Tab2... and in each the mark Chosen; one
// in which something may wait has a Glow too, which is seen until the tab is chosen, or the mark Red. The page's paint shows
// them, and they paint the one that the player has chosen:
//   EventTabs_Show(page, {{"LC_QUEST_Quest", "Quests", PaintQuests},
//                         {"LC_EVENT_Exchange_Item", "Store", PaintStore, {AskStore}}});
struct EventTab {
  std::string_view caption, panel;    // a text key, and the control that is seen while the tab is chosen
  EventPaint paint;                   // gets the whole page
  std::vector<EventAsk> asks = {};    // at each visit; the tab opens when the answers are there
  bool (*mayOpen)() = nullptr;        // false: the player has been told why not
  bool (*waits)(int type) = nullptr;  // there is something to claim
};
void EventTabs_Show(const EventPage& page, const std::vector<EventTab>& tabs);
void EventTabs_Choose(const Page& page, int eventType, int tab);  // from 1
