#pragma once
#include "UISystem/Widgets.h"

// Where more of what a treasure takes can be had. What serves all treasures of a quality is exchanged for the fragments of
// one that needs them no more.
enum { kNoExchange = 0, kExchangeLesser = 1, kExchangeOwn = 999 };  // for a treasure of the quality below, of the same
void HalidomDetail_OpenItemSourcePage(int itemID, int quality = 0, int exchange = kNoExchange);

void Halidom_ExchangeMoreOpen(int itemID, int maxNum, int pieceID);  // asks how many times
void Halidom_ClickExchange(const Node& sender);  // a button with the item, the number of times and the fragment
