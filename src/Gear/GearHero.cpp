#include "Gear/GearHero.h"

#include "outside/NotAvailable.h"

void GearHero_OpenPage(int) { NotAvailable(__func__); }
