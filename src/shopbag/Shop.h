#pragma once

namespace protocol {
class ProDockItemInfo;
}

// The shop of the merchant ship: goods for resources or diamonds, and special offers for players who have bought a pack.
void Shop_Open();
void Shop_Refresh();
void Shop_RefreshRes();  // refreshes the player's resources and diamonds

bool DackShop_CheckNeedSaleNotice();  // there are goods that the player hasn't seen
bool DockShop_NeedShowParticle();     // there are goods for sale
bool Shop_DockItemComps(const protocol::ProDockItemInfo& one, const protocol::ProDockItemInfo& other);  // sorts by ID
bool DockShop_HasGoods();  // the goods have been received
