/*
 * Lists the goods of the diamond store and sells them for the diamonds that the player owns. The
 * module registers Paint together with the request for the store, and Paint rebuilds the whole
 * list from the event's data, one call of ShowGoods for each entry.
 */
#include "event/shops/DiamondStore.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/Stores.h"
#include "protobuf/shop2.pb.h"

using protocol::ExchangeDetail;

namespace {
constexpr int kType = SOLO_EVENT_EXCHANGE_1;

void ShowGoods(const Node& row, const ExchangeDetail& entry) {
  // Only the first item of an entry is shown; an entry without items gets the ID 0.
  const int item = entry.itemsget_size() ? entry.itemsget(0).id() : 0;
  const zgame::DataRow data = GetGameData(DataFileItem, item);
  const int64_t price = Exchange_Diamonds(entry);
  // Comes before the early return so that a row without item data hides its button too.
  Show(row, "Buy", data && Exchange_ShowLeft(row, entry));
  if (!data) return;
  Util_SetIconByItemID(UI_GetNode(row, "Item"), item);
  UI_ShowItemInfoOnTouch(UI_GetNode(row, "Item"), item);
  Say(row, "Name", data.GetChar("STR_LC_T"));
  Say(row, "Text", data.GetChar("STR_LC_D"));
  Say(row, "Buy", "LC_COMMON_Get");
  Write(row, "Price", price > 0 ? Whole(price) : "");
  // The diamonds must cover one purchase: at a price of 50, the button is off with 49 diamonds and
  // on with 50. A price of 0 or less also turns it off.
  UI_GetButton(row, "Buy").setEnabled(price > 0 && price <= CommUIFunc_GetResNumByResType(RES_DIAMOND));
  OnTouch(row, "Buy", [entry] { Exchange_Ask(entry, Exchange_Most(entry)); });
}

void Paint(const EventPage& page) {
  Write(page, "Diamonds", Whole(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const ExchangeDetail& entry : page.data().store->list()) ShowGoods(UI_AddRow(list, UI_GetNode(page, "Row")), entry);
}
}  // namespace

void Event_DiamondShopOpen() {
  if (Event_HasEventByType(kType)) EventPage_Open(kType);
}

MODULE(Events, DiamondStore) { Event_Is({kType}, {.asks = {AskStore}, .page = "UI/Event_DiamondShop", .paint = Paint}); }
