#pragma once
#include <cstdint>
#include <string_view>

#include "UISystem/Widgets.h"

namespace protocol {
class ExchangeDetail;
}

// The exchange stores of events (Event_Data(type).store). An entry exchanges items or resources for other items, a limited
// number of times or without a limit.

// Sorts by ID, with used-up entries last.
bool Event_ExchangeCompare(const protocol::ExchangeDetail& one, const protocol::ExchangeDetail& other);

// Shows the entries of a store in the panel's "List", as copies of its "Row". A row has Cost1 to Cost3 (see UI_ShowCost),
// Gain, GainCount on a Plate, LeftTitle, Left, and the buttons Preview and Exchange.
void Exchange_ShowRows(const Node& panel, int eventType);

int Exchange_Most(const protocol::ExchangeDetail& entry);          // how often the player can exchange, by costs and limit
int64_t Exchange_Diamonds(const protocol::ExchangeDetail& entry);  // the price in diamonds; 0 if it isn't paid in diamonds
// Shows in LeftTitle and Left how many exchanges remain. Hides both if there is no limit. Returns false if none remain.
bool Exchange_ShowLeft(const Node& row, const protocol::ExchangeDetail& entry,
                       std::string_view title = "LC_EVENT_Remaining_Times");
// Exchanges immediately, or asks how often if `most` is more than 1.
void Exchange_Ask(const protocol::ExchangeDetail& entry, int most);
void Exchange_Send(int exchange, int count);
// Asks how often to exchange. `paid`: the entry costs a resource; the dialog shows the total price if that is diamonds.
void Event_ExchangeMoreOpen(const protocol::ExchangeDetail& entry, int most, bool paid = false);
