#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class ExchangeDetail;
}

// The exchange stores of events: Event_Data(type).store. An entry takes items or diamonds and gives others, a few times or
// as often as the player likes.

// The rows of a store: copies of the panel's "Row" in its "List". A row has Cost1 to Cost3 (see UI_ShowCost), Gain, its
// GainCount on a Plate, LeftTitle, Left, and the buttons Preview and Exchange.
void Exchange_ShowRows(const Node& panel, int eventType);

int Exchange_Most(const protocol::ExchangeDetail& entry);  // how often he can: by what he owns and by what is left
// Exchanges at once, or asks how often where he can do it several times.
void Exchange_Ask(const protocol::ExchangeDetail& entry, int most);
// Asks how often. What is paid in diamonds, by its first price, tells what so many cost.
void Event_ExchangeMoreOpen(const protocol::ExchangeDetail& entry, int most, bool paid = false);
