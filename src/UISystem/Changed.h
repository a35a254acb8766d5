#pragma once
#include <utility>
#include <vector>

#include "host/Action.h"
#include "host/Kept.h"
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
  Kept<std::vector<void (*)()>> m_always;
  std::vector<std::pair<zgame::Node, Action>> m_open;
};

extern Changed Items_Changed;      // what the player owns
extern Changed Resources_Changed;  // food to action points, diamonds too
extern Changed Buildings_Changed;  // what stands in the city, and what is built, trained or researched there
extern Changed Troops_Changed;     // the player's soldiers, at home and on the map
extern Changed Bonuses_Changed;    // what shortens, enlarges or cheapens for the player
extern Changed Packs_Changed;      // of the diamond shop, and their prices
extern Changed God_Changed;        // the player's god: his level and experience
extern Changed Player_Changed;     // his name, and the account to which he is bound

// Midnight has passed, by the server's clock and in UTC: whatever counts by the day begins anew. A feature that holds such
// things asks for them again, as after a login.
extern Changed Day_Begun;
// What a page asked for as it opened may be old: the connection was lost for a while, or a new day has begun. A page that
// shows such things asks again: Outdated.on(page, [] { Packet_Cmd(TAVERN_LIST_REQ); }).
extern Changed Outdated;
