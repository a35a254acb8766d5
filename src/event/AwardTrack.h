#pragma once
#include <string>

#include "event/EventPage.h"

// A reward track with two columns. The player must unlock the second one. Event_Data(type).quests contains the steps.
// Controls of the page: the texts All and Some above the columns, the picture Lock, the button Unlock, the list List and its
// template Row. With the template Repeat, it also shows the reward that repeats after the last step.
struct TrackLook {
  std::string unlockCaption;
  void (*unlock)();
  std::string_view day{};  // the text before the number of a step, if steps are days
  bool plain = false;      // simpler effects, no descriptions of items, and the list doesn't scroll to a step
};
void AwardTrack_Show(const EventPage& page, const TrackLook& look);
