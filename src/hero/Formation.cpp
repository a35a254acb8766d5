#include "hero/Formation.h"

#include "host/Log.h"

void Hero_Formation_RefreshOtherInfo() { zgame::Note(__func__); }
