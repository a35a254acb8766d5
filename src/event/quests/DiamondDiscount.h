#pragma once

namespace protocol {
class EventInfo;
}

// An event that ranks players by the diamonds that they spend. While it is active, prices in the shop are lower.
// Event_UseDiamondDiscount returns the factor for a price: 0.9, or 1 if there is no discount. Items in the bag and gifts
// have none.
double Event_UseDiamondDiscount(bool isBag, bool isSend);
void Event_UseDiamondShowReward(const protocol::EventInfo& event);
