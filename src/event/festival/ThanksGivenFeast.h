#pragma once
#include "event/EventPage.h"

// The feast of an alliance at Thanksgiving: awards wait for the points of the player and of all its members.
extern const EventAsk AskFeast;
bool ThanksGiven_MayFeast();  // false: the player has no alliance, and was told so
void ThanksGiven_PaintFeast(const EventPage& page);
