#pragma once

namespace protocol {
class ItemExchange;
}

// Items that the player exchanges for others. The first two functions request the choices, and the response opens the
// dialog.
void CommUIFunc_CommonGiftExchange(int itemID);       // a gift that gives one of several items
void CommUIFunc_CommonUniversalExchange(int itemID);  // any number of an item, for one of several others
void ItemExchange_Request(const protocol::ItemExchange& request);
