#pragma once
#include "event/EventPage.h"

// The alliance feast at Thanksgiving. Its rewards require points of the player and of the whole alliance.
extern const EventAsk AskFeast;
bool ThanksGiven_MayFeast();  // returns false and opens a dialog if the player has no alliance
void ThanksGiven_PaintFeast(const EventPage& page);
