#pragma once
#include <string_view>

#include "shopbag/ShopBag.h"

namespace protocol {
class DonateItemInfo;
}

// Items for other players.
void ShopBag_Give(int itemID, int count, const Recipient& to, int flag);  // a SEND_GIFT_FLAG_

// Whoever has bought enough may buy gifts, too; what he owns anybody can give.
bool ShopBag_Send_IsUnlocked();
int ShopBag_SendUnlockVipLv();  // the VIP level from which he may; 999 for never

void ShopBag_ShowGiftConfirmPage(const protocol::DonateItemInfo& gift, bool hasItem, std::string_view info = {});

// The flowers that the player can send to somebody.
void ShopBag_FlowerBagOpen(const Recipient& to);
void ShopBag_FlowerBagRefresh();
