#pragma once

// The shop for titan equipment, with two tabs. The server changes the goods from time to time.
void TitanEquipBag_ReqShopList();
void TitanEquipBag_Shop_OpenPage();
void TitanEquipBag_Shop_Reset();
void TitanEquipBag_Shop_ExchangeOpenPage(int good, int itemId, int most);

// Refresh the open page or parts of it.
void TitanEquipBag_Shop_RefreshShopPage();
void TitanEquipBag_Shop_RefreshCoins();
void TitanEquipBag_Shop_RefreshDiamond();
void TitanEquipBag_Shop_RefreshCutPage();
void TitanEquipBag_Shop_RefreshPage();
void TitanEquipBag_Shop_RefreshDownTime();
