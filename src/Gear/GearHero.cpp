#include "Gear/GearHero.h"

#include "host/Log.h"
#include "outside/NotAvailable.h"

void GearHero_OpenPage(int) { NotAvailable(__func__); }
void GearHero_RefreshOlympusInfo() { zgame::Note(__func__); }
