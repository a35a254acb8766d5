#include "Gear/GearHero.h"

#include "ui/NotAvailable.h"

void GearHero_OpenPage(int) { NotAvailable(__func__); }
