#include "Titan/EquipInfo.h"

#include "ui/NotAvailable.h"

void TitanEquipInfo_OpenPage(int, int) { NotAvailable(__func__); }
