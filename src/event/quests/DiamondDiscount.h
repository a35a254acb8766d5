#pragma once

namespace protocol {
class EventInfo;
}

// An event that ranks players by the diamonds which they spend.
// The factor on the shop's prices: lower while it runs. Gifts and what is owned have none.
double Event_UseDiamondDiscount(bool isBag, bool isSend);
void Event_UseDiamondShowReward(const protocol::EventInfo& event);
