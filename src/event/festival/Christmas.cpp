#include "event/festival/Christmas.h"

#include "host/Log.h"

void Event_Christmas2019_RefreshExchange() { zgame::Note(__func__); }
