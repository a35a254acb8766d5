#pragma once
#include <cstdint>

// The king's limit for the power of players who move to his kingdom. He can set it only during a period that the server
// sends.
int64_t Olympus_ImmigrantLimitEndTime();  // the end of this period, in ms of server time; the current time if unknown
bool Olympus_ImmigrantLimitCanOpen();
bool Olympus_ImmigrantLimitHasRedPoint();
void Olympus_ImmigrantLimitOpenWithRequest();  // requests the limits, then opens the page
void Olympus_ImmigrantLimitOpen();
void Olympus_ImmigrantLimitRefresh();
