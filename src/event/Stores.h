#pragma once
#include <cstdint>
#include <string_view>

#include "UISystem/Widgets.h"

namespace protocol {
class ExchangeDetail;
}

// The exchange stores of events: Event_Data(type).store. An entry takes items or diamonds and gives others, a few times or
// as often as the player likes.

// Their order: what is used up stands last.
bool Event_ExchangeCompare(const protocol::ExchangeDetail& one, const protocol::ExchangeDetail& other);

// The rows of a store: copies of the panel's "Row" in its "List". A row has Cost1 to Cost3 (see UI_ShowCost), Gain, its
// GainCount on a Plate, LeftTitle, Left, and the buttons Preview and Exchange.
void Exchange_ShowRows(const Node& panel, int eventType);

int Exchange_Most(const protocol::ExchangeDetail& entry);          // how often he can: by what he owns and by what is left
int64_t Exchange_Diamonds(const protocol::ExchangeDetail& entry);  // what one costs; 0 when it isn't paid in diamonds
// How many are left, on the controls LeftTitle and Left, which an entry without a limit hides. False: it is used up.
bool Exchange_ShowLeft(const Node& row, const protocol::ExchangeDetail& entry,
                       std::string_view title = "LC_EVENT_Remaining_Times");
// Exchanges at once, or asks how often where he can do it several times.
void Exchange_Ask(const protocol::ExchangeDetail& entry, int most);
// Asks how often. What is paid in diamonds, by its first price, tells what so many cost.
void Event_ExchangeMoreOpen(const protocol::ExchangeDetail& entry, int most, bool paid = false);
