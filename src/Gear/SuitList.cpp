#include "Gear/SuitList.h"

#include "host/Log.h"

void Gear_RefreshSuitListGodInfo() { zgame::Note(__func__); }
