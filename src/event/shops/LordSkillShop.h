#pragma once

namespace protocol {
class ProExchangeStoreList;
}

// The shop of the god lord. It sells items for diamonds, and packs for real money.
void Event_LordSkillShopRefresh(int tab);  // 1: items, does nothing if there are none; 2: packs
void Event_LordSkillShop_SetExchangeInfo(const protocol::ProExchangeStoreList& store);
