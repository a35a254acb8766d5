#pragma once
#include "UISystem/Widgets.h"

// Shows where the player gets an item that a treasure needs. Shards are such items: blessings cost them, and each quality of
// treasures from 3 to 6 has its own. Players get them in exchange for the fragments of treasures that are fully grown.
enum { kNoExchange = 0, kExchangeLesser = 1, kExchangeOwn = 999 };  // the quality of the fragments: one below, or the same
void HalidomDetail_OpenItemSourcePage(int itemID, int quality = 0, int exchange = kNoExchange);

void Halidom_ExchangeMoreOpen(int itemID, int maxNum, int pieceID);  // asks how many times to exchange
// `sender` holds the shard, the highest number of exchanges and the fragment.
void Halidom_ClickExchange(const Node& sender);
