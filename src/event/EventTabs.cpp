/*
 * Keeps the selected tab in the user data of the panel and redraws everything from it. A tap
 * checks mayOpen, requests the tab's data if it has any, and then EventTabs_Choose stores the
 * choice and refreshes the page, whose paint function comes back to EventTabs_Show.
 */
#include "event/EventTabs.h"

#include "UISystem/Effect.h"

namespace {
// The panel stores the index of the selected tab, starting at 0, until the page closes.
Node TabBar(const Node& page) { return UI_GetNode(page, "Tabs"); }

void OpenTab(const Page& page, int eventType, int place, const EventTab& tab) {
  if (tab.mayOpen && !tab.mayOpen()) return;
  if (tab.asks.empty()) return EventTabs_Choose(page, eventType, place);
  Event_Ask(eventType, tab.asks, [=] { EventTabs_Choose(page, eventType, place); });
}
}  // namespace

void EventTabs_Show(const EventPage& page, const std::vector<EventTab>& tabs) {
  const size_t chosen = TabBar(page).getIntUserData();
  for (size_t i = 0; i < tabs.size(); ++i) {
    const Button button = UI_GetButton(TabBar(page), "Tab" + std::to_string(i + 1));
    button.setTitleText(GetGameTextChar(tabs[i].caption));
    button.addTouchEventListener([open = Page(page), type = page.type, i, tab = tabs[i]] {
      // The stored index starts at 0, the place at 1: the second button has i = 1, passes 2, and
      // EventTabs_Choose stores 1 again.
      if (TabBar(open).getIntUserData() != static_cast<int>(i)) OpenTab(open, type, static_cast<int>(i) + 1, tab);
    });
    Show(button, "Chosen", i == chosen);
    Show(page, tabs[i].panel, i == chosen);
    if (!tabs[i].waits) continue;
    const bool waits = tabs[i].waits(page.type);
    UI_Find(button, "Red").setVisible(waits);
    if (const Node glow = UI_Find(button, "Glow")) UI_ShowChestGlow(glow, waits && i != chosen, 0.8);
  }
  if (chosen < tabs.size()) tabs[chosen].paint(page);
}

void EventTabs_Choose(const Page& page, int eventType, int tab) {
  // The responses can arrive after the player has closed the page.
  if (!page) return;
  TabBar(page).setIntUserData(tab - 1);
  EventPage_Refresh(eventType);
}
