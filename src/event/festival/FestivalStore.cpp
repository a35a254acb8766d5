/*
 * Fills the page's "Store" panel with the caller's text and button, then the exchange rows for its
 * event type.
 */
#include "event/festival/FestivalStore.h"

#include "event/Stores.h"

void FestivalStore_Show(const EventPage& page, std::string_view textKey, void (*goToPacks)()) {
  const Node panel = UI_GetNode(page, "Store"), packs = UI_GetNode(panel, "Packs");
  Say(packs, "Text", textKey);
  Say(packs, "Go", "LC_IAP_advertising_titan_GO");
  OnTouch(packs, "Go", [goToPacks] { goToPacks(); });
  Exchange_ShowRows(panel, page.type);
}
