#pragma once
#include "event/EventData.h"

// Events whose players earn points together (Event_Data(type).donation). Most of them show their rewards as AwardSteps.
extern const EventAsk AskDonation;
void Donation_Claim(int type, int level);
bool Donation_CanClaim(int type);  // for EventKind::hasReward
