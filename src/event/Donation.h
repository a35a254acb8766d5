#pragma once
#include "event/EventData.h"

// Events whose players earn points together (Event_Data(type).donation). Their rewards are shown as AwardSteps.
extern const EventAsk AskDonation;
void Donation_Claim(int type, int level);
bool Donation_CanClaim(int type);  // for EventKind::hasReward
