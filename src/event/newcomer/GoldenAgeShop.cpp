/*
 * Shows the Golden Age's exchange shop. A request asks for the store's list, and its response
 * opens the page, whose rows come from the shared exchange code. The list itself is kept in the
 * event's data.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "event/Stores.h"
#include "event/newcomer/GoldenAge.h"
#include "event/newcomer/GoldenAgePages.h"
#include "protobuf/shop2.pb.h"

namespace {
void Paint(const EventPage& page) {
  GoldenAge_ShowTabs(page, kGoldenShop);
  Exchange_ShowRows(page, page.type);
}
}  // namespace

void Event_GoldenAge_ExchangeShopReq() { Event_Ask(SOLO_GOLDEN_AGE, {AskStore}, Event_GoldenAge_ExchangeShopOpen); }
void Event_GoldenAge_ExchangeShopOpen() {
  if (Event_HasEventByType(SOLO_GOLDEN_AGE)) EventPage_Open(kGoldenShopPage, SOLO_GOLDEN_AGE, Paint);
}
void Event_GoldenAge_SetExchangeInfo(Held<protocol::ProExchangeStoreList> store) {
  Event_Keep(SOLO_GOLDEN_AGE, EXCHANGE_STORE_LIST_ACK, &EventData::store, std::move(store));
}
// Repaints after an exchange; the kept list isn't replaced here.
void Event_GoldenAge_UpdateExchangeInfo() { EventPage_Refresh(SOLO_GOLDEN_AGE, EXCHANGE_STORE_ACK); }
void Event_GoldenAge_ExchangeShopRefresh(const Page& page) { Exchange_ShowRows(page, SOLO_GOLDEN_AGE); }
