#pragma once
#include "event/EventPage.h"

// The prayers at Thanksgiving: one or ten draws from a wheel, paid with items or diamonds.
void ThanksGiven_PaintPrayers(const EventPage& page);
void ThanksGiven_ShowPrayed(const protocol::TurntableAck& won);  // for EventKind::drawn
void Event_ThanksGivenDay_ShowReward();                          // opens the page with all prizes
