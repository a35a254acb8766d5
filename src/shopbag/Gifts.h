#pragma once
#include <string_view>

#include "shopbag/ShopBag.h"

namespace protocol {
class DonateItemInfo;
}

// Gifts for other players: items that the player owns or buys.
void ShopBag_Give(int itemID, int count, const Recipient& to, int flag);  // flag: SEND_GIFT_FLAG_...

// Returns whether the player's VIP level is high enough to buy gifts. Giving away owned items needs no VIP level.
bool ShopBag_Send_IsUnlocked();
int ShopBag_SendUnlockVipLv();  // the VIP level for buying gifts; 999 if no level allows it

void ShopBag_ShowGiftConfirmPage(const protocol::DonateItemInfo& gift, bool hasItem, std::string_view info = {});

// The page with the flowers that the player can send to another player.
void ShopBag_FlowerBagOpen(const Recipient& to);
void ShopBag_FlowerBagRefresh();
