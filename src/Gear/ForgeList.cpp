#include "Gear/ForgeList.h"

#include "host/Log.h"

void Gear_RefreshForgeGodInfo() { zgame::Note(__func__); }
