#pragma once
#include "host/Held.h"

namespace protocol {
class ProExchangeStoreList;
}

// A store of an event that takes diamonds.
void Event_DiamondShopOpen();
