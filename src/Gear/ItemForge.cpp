#include "Gear/ItemForge.h"

#include "outside/NotAvailable.h"

void GearItemForge_Open(int, bool) { NotAvailable(__func__); }
