#pragma once

namespace protocol {
class ProDockItemInfo;
}

// The shop of the merchant ship in the dock: goods for resources or diamonds, and offers for who has bought a pack.
void Shop_Open();
void Shop_Refresh();
void Shop_RefreshRes();  // what the player can pay with

bool DackShop_CheckNeedSaleNotice();  // something is on sale that the player hasn't seen
bool DockShop_NeedShowParticle();     // something is on sale
bool Shop_DockItemComps(const protocol::ProDockItemInfo& one, const protocol::ProDockItemInfo& other);  // their order
bool DockShop_HasGoods();  // the ship has told what it brings
