#include "event/shops/EndNotice.h"

#include "host/Log.h"

void Event_ShowExchangeEventEndNotice() { zgame::Note(__func__); }
