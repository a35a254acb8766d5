#pragma once
#include <utility>
#include <vector>

#include "host/Action.h"
#include "host/Kept.h"
#include "host/Widget.h"

// Tells open pages that the data which they show has changed. A page registers its refresh function when it opens. The
// function then runs after each change, until the page closes:
//   Items_Changed.on(page, Bag_Refresh);
// A feature that needs the change even without a page registers a function in its MODULE:
//   Items_Changed.always(Bag_CountPieces);
// The code that stores new data reports the change after all of it is stored, and never refreshes pages itself:
//   Items_Changed();
class Changed {
 public:
  void on(const zgame::Node& page, Action paint);  // replaces the function that the page registered before
  void always(void (*listener)());  // runs before the refresh functions of the pages; registering it again has no effect
  void operator()();

 private:
  Kept<std::vector<void (*)()>> m_always;
  std::vector<std::pair<zgame::Node, Action>> m_open;
};

extern Changed Items_Changed;      // the player's items
extern Changed Resources_Changed;  // all resources, including diamonds and action points
extern Changed Buildings_Changed;  // the buildings of the city, and the queues for construction, training and research
extern Changed Troops_Changed;     // the player's soldiers, in the city and on the map
extern Changed Bonuses_Changed;    // the player's bonuses, such as shorter times, lower costs and larger armies
extern Changed Packs_Changed;      // the packs of the diamond shop and of events, and the prices
extern Changed God_Changed;        // the player's god, and its level and experience
extern Changed Player_Changed;     // the player's name and the linked account

// A new day has begun at midnight UTC, by server time. Features request their daily data again, as after a login.
extern Changed Day_Begun;
// The responses that a page requested when it opened may be out of date, after a lost connection or at midnight. The page
// requests them again: Outdated.on(page, [] { Packet_Cmd(TAVERN_LIST_REQ); }).
extern Changed Outdated;
