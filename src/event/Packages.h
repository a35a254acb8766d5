#pragma once
#include "host/Held.h"

namespace protocol {
class IAPListInfo;
}

// Packages that events sell for real money.
extern Held<protocol::IAPListInfo> g_EventIAPList;  // of the event that the player has opened

// Repaints of the pages that sell them, after a purchase
void Event_PackageRefresh(int packageType);
void Event_BuyOneGiveOneRefresh();
void EventValueGiftRefresh();
constexpr int kLordSkillPackages = 2;
void Event_LordSkillShopRefresh(int tab);

// and of those on which purchases count
void Event_SuperHighMonumentCanyon_Refresh();
void Event_ExchangeRefresh();
void Event_TitanTurntableRefresh();
void Event_CustomizeGiftRefresg();
