#include "Gear/Storeroom.h"

#include "host/Log.h"

void Gear_RefreshBagGodInfo() { zgame::Note(__func__); }
