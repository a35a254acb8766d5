#pragma once

// The shop that exchanges titans' equipment: two pages of goods that the server changes from time to time.
void TitanEquipBag_ReqShopList();
void TitanEquipBag_Shop_OpenPage();
void TitanEquipBag_Shop_Reset();
void TitanEquipBag_Shop_ExchangeOpenPage(int good, int itemId, int most);

// Parts of the open page.
void TitanEquipBag_Shop_RefreshShopPage();
void TitanEquipBag_Shop_RefreshCoins();
void TitanEquipBag_Shop_RefreshDiamond();
void TitanEquipBag_Shop_RefreshCutPage();
void TitanEquipBag_Shop_RefreshPage();
void TitanEquipBag_Shop_RefreshDownTime();
