#pragma once
#include <cstdint>

// The page of the exchange stores that no event shows on a page of its own.
void Event_ExchangeOpen(int eventType);
void Event_ExchangeRefresh();
void Event_OpenExchangeNextList(int exchange, int64_t done);  // what an exchange offers after so many
