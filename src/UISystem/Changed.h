#pragma once
#include <utility>
#include <vector>

#include "host/Action.h"
#include "host/Widget.h"

// What pages show and the server changes at any time. A page says as it opens how it is painted; from then on it is
// painted again at each change, until it closes:
//   Items_Changed.on(page, Bag_Paint);
// A feature that has to know without a page of its own says so in its module:
//   Items_Changed.always(Bag_CountPieces);
// Whoever stores what has changed says so, once it is all stored, and calls nobody's pages: Items_Changed().
class Changed {
 public:
  void on(const zgame::Node& page, Action paint);  // in place of what the page said before
  void always(void (*heard)());                    // before the pages; once, however often its module loads
  void operator()();

 private:
  std::vector<void (*)()> m_always;
  std::vector<std::pair<zgame::Node, Action>> m_open;
};

extern Changed Items_Changed;      // what the player owns
extern Changed Resources_Changed;  // food to action points, diamonds too
extern Changed Buildings_Changed;  // what stands in the city, and what is built, trained or researched there
extern Changed Troops_Changed;     // the player's soldiers, at home and on the map
extern Changed Bonuses_Changed;    // what shortens, enlarges or cheapens for the player
extern Changed Packs_Changed;      // of the diamond shop, and their prices
extern Changed God_Changed;        // the player's god: his level and experience

// The connection is back after it was lost, and what it would have told meanwhile is missing. A page that shows what only
// its opening asks for asks again.
extern Changed Reconnected;
