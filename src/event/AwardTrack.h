#pragma once
#include <string>

#include "event/EventPage.h"

// The awards of an event's points in two columns, of which the player unlocks the second: Event_Data(type).quests has the
// steps. The page has the texts All and Some over the columns, the picture Lock, the button Unlock, the list List, and its
// templates Row and, for what comes again after the last step, Repeat.
struct TrackLook {
  std::string unlockCaption;
  void (*unlock)();
  std::string_view day{};  // the word before a step's points, when they are days
  bool plain = false;      // what can be claimed blinks, and the list doesn't go there by itself
};
void AwardTrack_Show(const EventPage& page, const TrackLook& look);
