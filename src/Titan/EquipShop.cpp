#include "Titan/EquipShop.h"

#include "host/Log.h"

void TitanEquipBag_Shop_RefreshCoins() { zgame::Note(__func__); }
void TitanEquipBag_Shop_RefreshDiamond() { zgame::Note(__func__); }
