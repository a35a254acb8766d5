#pragma once
#include "event/EventPage.h"

// The prayers of Thanksgiving: draws from two wheels, one or ten at a time, for items or diamonds.
void ThanksGiven_PaintPrayers(const EventPage& page);
void ThanksGiven_ShowPrayed(const protocol::TurntableAck& won);  // for EventKind::drawn
void Event_ThanksGivenDay_ShowReward();                          // all that can be won
