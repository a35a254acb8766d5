#pragma once
#include <cstdint>

// The exchange stores of events.
void Event_OpenExchangeNextList(int exchange, int64_t done);  // what an exchange offers after so many
