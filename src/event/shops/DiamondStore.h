#pragma once
#include "host/Held.h"

namespace protocol {
class ProExchangeStoreList;
}

// A store of an event that takes diamonds.
void Event_DiamondShopOpen();
void Event_DiamondShopOpen_Refresh();
void Event_DiamondShop_SetMsg(Held<protocol::ProExchangeStoreList> store);
Held<protocol::ProExchangeStoreList> Event_DiamondShop_GetMsg();
