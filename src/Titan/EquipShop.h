#pragma once

// The shop that exchanges titan equipment.
void TitanEquipBag_Shop_RefreshCoins();
void TitanEquipBag_Shop_RefreshDiamond();
