#include "Gear/GearForge.h"

#include "outside/NotAvailable.h"

void GearForge_OpenPage(int gearID) { NotAvailable("GearForge_OpenPage " + std::to_string(gearID)); }
