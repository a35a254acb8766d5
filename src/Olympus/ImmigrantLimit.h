#pragma once
#include <cstdint>

// How powerful a player may be who moves to this server. Its president decides, while the server lets him.
int64_t Olympus_ImmigrantLimitEndTime();  // until when
bool Olympus_ImmigrantLimitCanOpen();
bool Olympus_ImmigrantLimitHasRedPoint();
void Olympus_ImmigrantLimitOpenWithRequest();  // the answer opens the page
void Olympus_ImmigrantLimitOpen();
void Olympus_ImmigrantLimitRefresh();
