#pragma once

namespace protocol {
class ItemExchange;
}

// Items that the player exchanges for a choice of his. Both ask the server for the choices; its answer opens the dialog.
void CommUIFunc_CommonGiftExchange(int itemID);       // a gift from which he takes one of several things
void CommUIFunc_CommonUniversalExchange(int itemID);  // as many of an item as he likes, for any of the things on offer
void ItemExchange_Request(const protocol::ItemExchange& request);
