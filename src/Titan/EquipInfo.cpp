#include "Titan/EquipInfo.h"

#include "outside/NotAvailable.h"

void TitanEquipInfo_OpenPage(int, int) { NotAvailable(__func__); }
