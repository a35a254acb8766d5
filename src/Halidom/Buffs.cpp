#include "Halidom/Buffs.h"

#include "host/Log.h"

void Haildom_ClearFilterType() { zgame::Note(__func__); }
