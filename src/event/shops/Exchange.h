#pragma once
#include <cstdint>

// The page for all exchange stores that have no page of their own.
void Event_ExchangeOpen(int eventType);
void Event_ExchangeRefresh();
// Shows all stages of an exchange; `done` is how often the player has used the current one.
void Event_OpenExchangeNextList(int exchange, int64_t done);
