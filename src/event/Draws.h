#pragma once
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Action.h"

namespace protocol {
class ProItemInfo;
}

// What events that draw lots have in common. One draw is on its way at a time, whichever event asks for it. What it wins
// goes to EventKind::drawn, once.
void AskDraw(int eventType, bool ten = false, bool covers = true);  // the screen, until the answer comes
void AskSingleDraw(int eventType);                                  // of an event that knows no ten
bool Draw_IsAwaited();
bool Draw_IsOver();    // it is answered, too, and its prizes have popped up, or had time to
void Draw_WasShown();  // a pop-up of prizes is over

// What so many draws cost, on the controls Ticket, Owned (red when the player has too few) and Price, each where the panel
// has it. True: he has enough.
bool ShowTickets(const Node& panel, const protocol::ProItemInfo& price, int draws = 1);

// In red packets: the first ten, and every 3 s ten more. The operation runs once all have popped up.
void ShowWon(const ItemList& items, Action end = {});
