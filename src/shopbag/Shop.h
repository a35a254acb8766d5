#pragma once

namespace protocol {
class ProDockItemInfo;
}

// The shop of the merchant ship. It sells goods for resources, diamonds or real money, and special offers to players who
// have bought a pack that day.
void Shop_Open();
void Shop_Refresh();
void Shop_RefreshRes();  // refreshes the amounts of resources and diamonds on the page

bool DackShop_CheckNeedSaleNotice();  // returns whether there are goods for sale that the player hasn't seen
bool DockShop_NeedShowParticle();     // returns whether the shop is open
bool Shop_DockItemComps(const protocol::ProDockItemInfo& one, const protocol::ProDockItemInfo& other);  // for sorting by ID
bool DockShop_HasGoods();  // returns whether the goods have been received
