#pragma once
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

namespace protocol {
class ProItemInfo;
}

// Draws of events, such as wheels. Only one draw can be pending at a time, even of different events. The response is passed
// to EventKind::drawn, once.
void AskDraw(int eventType, bool ten = false, bool covers = true);  // `covers`: shows the spinner
void AskSingleDraw(int eventType);                                  // for events that can't draw ten times at once
bool Draw_IsAwaited();
bool Draw_IsOver();    // true: no draw is pending, and the pop-ups of the last prizes have closed or 10 s have passed
void Draw_WasShown();  // called when a pop-up of items has closed

// Shows the price of the given number of draws. The controls are optional: Ticket, Owned (red if the player has too few
// tickets) and Price. Returns whether the player has enough tickets.
bool ShowTickets(const Node& panel, const protocol::ProItemInfo& price, int draws = 1);

// Shows prizes in pop-ups of up to ten. The next one opens after 3 s. `end` runs after the last one.
void ShowWon(const ItemList& items, Action end = {});
