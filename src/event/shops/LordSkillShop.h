#pragma once

namespace protocol {
class ProExchangeStoreList;
}

// The shop of the god lord: what he offers for diamonds, and packs for money.
void Event_LordSkillShopRefresh(int tab);  // 2: it needs no offers
void Event_LordSkillShop_SetExchangeInfo(const protocol::ProExchangeStoreList& store);
