/*
 * Shows the exchange stores of events and carries out exchanges. A received store is sorted and
 * kept in the event data, from which Exchange_ShowRows builds its rows. A tap leads through
 * ExchangeEntry and Exchange_Ask to Exchange_Send, with a dialog for the number if more than one
 * exchange is possible. The response raises the count in each known store that has the entry,
 * sorts that store again and announces the change. `listRequest` and `exchangeRequest` track which
 * responses are awaited.
 */
#include "event/Stores.h"

#include <algorithm>
#include <limits>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/QuantityPage.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/EventCentre.h"
#include "event/EventData.h"
#include "event/shops/Exchange.h"
#include "outside/Task.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "shopbag/ShopBag.h"
#include "store/DiamondShop.h"
#include "store/Purchase.h"

using protocol::ExchangeDetail;

namespace {
// Also serves as the mark for "no limit", which Exchange_ShowLeft and Exchange_Most compare
// against.
constexpr int kUnlimited = std::numeric_limits<int>::max();
constexpr int kMostCosts = 3;

Wanted listRequest, exchangeRequest;

// A limit of 0 means that there is none. A count above the limit gives 0, not a negative number:
// limit 5 and count 7 leave 0.
int LeftOf(const ExchangeDetail& entry) {
  return entry.exchangelimit() ? std::max(0, entry.exchangelimit() - entry.exchangecnt()) : kUnlimited;
}

// Looks the entry up again at the tap, because its count and place may have changed since the row
// was drawn. If the entry is gone, nothing happens.
void ExchangeEntry(int eventType, int id) {
  const auto& entries = Event_Data(eventType).store->list();
  const auto entry = std::ranges::find(entries, id, &ExchangeDetail::exchangeid);
  if (entry != entries.end()) Exchange_Ask(*entry, Exchange_Most(*entry));
}

void GoToPacks(int eventType) {
  // Set before the request, so that it is in place when the list of packs arrives.
  g_IAPJumpEventType = eventType;
  GameLogic_IapListReq();
}

// Returns whether the player has enough of all required items.
bool ShowCosts(const Node& row, const ExchangeDetail& entry) {
  bool enough = true;
  for (int i = 0; i < kMostCosts; ++i) {
    const Node slot = UI_GetNode(row, "Cost" + std::to_string(i + 1));
    // Slots beyond the costs of this entry are hidden: with two costs, Cost3 disappears.
    slot.setVisible(i < entry.itemsreq_size());
    if (i >= entry.itemsreq_size()) continue;
    // `&=` doesn't stop early, so the remaining costs are still drawn after one that the player
    // can't pay.
    enough &= UI_ShowCost(slot, {entry.itemsreq(i).id(), entry.itemsreq(i).amount()}, USE_ITEM, kShortly);
    if (!LeftOf(entry)) UI_GetText(slot, "Count").setTextColor({255, 255, 255});  // a used-up entry shows no red counts
  }
  return enough;
}

// Reads the first gained item without a check. Exchange_ShowRows passes only entries that have
// one.
void ShowEntry(const Node& row, const ExchangeDetail& entry, int eventType) {
  const int id = entry.exchangeid();
  const Node preview = UI_GetNode(row, "Preview");
  preview.setVisible(!GetGameData(DataFileItemExchange, std::to_string(id)).GetChar("Preview").empty());
  // The listener is a plain function without captures, so the ID and the count travel on the node.
  preview.setIntUserData(id);
  preview.setInt64UserData(entry.exchangecnt());
  preview.addTouchEventListener(Event_EventOpenExChangePerview);

  const protocol::ProItemInfo& gain = entry.itemsget(0);
  UI_ShowItem(row, {gain.id(), gain.amount()}, {.icon = "Gain", .count = "GainCount"});
  UI_ShowItemInfoOnTouch(UI_GetNode(row, "Gain"), gain.id());
  Show(row, "Plate", gain.amount() > 1);

  // If something is missing and the event has a PayWallJump above 0, the button leads to the packs
  // instead of being disabled.
  const bool enough = ShowCosts(row, entry), leadsToPacks = !enough && Event_Row(eventType).GetInt("PayWallJump") > 0;
  // Writes the remaining number and also hides the button of a used-up entry, whatever the player
  // owns.
  Show(row, "Exchange", Exchange_ShowLeft(row, entry));
  UI_GetButton(row, "Exchange").setEnabled(enough || leadsToPacks);
  Say(row, "Exchange", leadsToPacks ? "LC_EVENT_Servers_Vote_More" : "LC_OTHER_exchange_code_button");
  // Captures the ID rather than the entry, which is a reference into a store that later responses
  // edit and sort.
  OnTouch(row, "Exchange", [=] { leadsToPacks ? GoToPacks(eventType) : ExchangeEntry(eventType, id); });
}
}  // namespace

void Exchange_ShowRows(const Node& panel, int eventType) {
  const ListView list = UI_GetListView(panel, "List");
  list.removeAllItems();
  for (const ExchangeDetail& entry : Event_Data(eventType).store->list()) {
    const int costs = entry.itemsreq_size();
    // Skips entries that cost no items, that need more than the three slots of a row, or that give
    // nothing. An entry paid only with resources therefore gets no row here.
    if (costs && costs <= kMostCosts && entry.itemsget_size())
      ShowEntry(UI_AddRow(list, UI_GetNode(panel, "Row")), entry, eventType);
  }
}

// Looks only at the first resource, so diamonds in a later place count as 0.
int64_t Exchange_Diamonds(const ExchangeDetail& entry) {
  return entry.resreq_size() && entry.resreq(0).type() == RES_DIAMOND ? entry.resreq(0).amount() : 0;
}

bool Exchange_ShowLeft(const Node& row, const ExchangeDetail& entry, std::string_view title) {
  const int left = LeftOf(entry);
  Say(row, "LeftTitle", title);
  Write(row, "Left", std::to_string(left));
  Show(row, "LeftTitle", left != kUnlimited);
  Show(row, "Left", left != kUnlimited);
  // Entries without a limit return true as well, because kUnlimited is above 0.
  return left > 0;
}

// Costs of 0 don't limit the number. If nothing limits it, the player exchanges one at a time.
int Exchange_Most(const ExchangeDetail& entry) {
  // Takes the smallest of all bounds. With 10 exchanges left, 7 items at 2 each and 900 of a
  // resource at 200 each, the bounds are 10, 3 and 4, so the result is 3.
  int64_t most = LeftOf(entry);
  for (const protocol::ProItemInfo& item : entry.itemsreq())
    if (item.amount() > 0) most = std::min<int64_t>(most, Util_GetItemCount(item.id()) / item.amount());
  for (const protocol::SimpleRes& resource : entry.resreq())
    if (resource.amount() > 0)
      most = std::min<int64_t>(most, CommUIFunc_GetResNumByResType(resource.type()) / resource.amount());
  return most == kUnlimited ? 1 : static_cast<int>(most);
}

void Exchange_Send(int id, int count) {
  protocol::BatchExchange request;
  request.set_id(id);
  request.set_cnt(count);
  Request(EXCHANGE_STORE_NEW_REQ, request, exchangeRequest);
}

void Exchange_Ask(const ExchangeDetail& entry, int most) {
  // Everything up to 1, including 0, sends a request for one exchange without a dialog.
  if (most <= 1) return Exchange_Send(entry.exchangeid(), 1);
  // `paid` is true only if there is a resource, which the dialog relies on when it reads the first
  // one.
  Event_ExchangeMoreOpen(entry, most, entry.resreq_size() > 0);
}

void Event_ExchangeMoreOpen(const ExchangeDetail& entry, int most, bool paid) {
  if (entry.itemsget().empty()) return;
  QuantityOptions options{.title = paid ? "LC_COMMON_Get" : "LC_COMMON_Use",
                          .caption = paid ? "LC_COMMON_Get" : "LC_COMMON_Ok"};
  if (paid)
    options.price = [price = entry.resreq(0)](int count) {
      return price.type() == RES_DIAMOND ? ShopBag_PriceStr(price.amount() * count) : "";
    };
  Util_ExchangeMoreOpen(
      entry.itemsget(0).id(), most, [id = entry.exchangeid()](int count) { Exchange_Send(id, count); }, options);
}

// ---- Responses

// An entry without a limit counts as used up after 9999 exchanges.
bool Event_ExchangeCompare(const ExchangeDetail& one, const ExchangeDetail& other) {
  // The pair compares "used up" first and the ID second. Entries 3, 7 and 9, with 7 used up, are
  // ordered 3, 9, 7.
  const auto place = [](const ExchangeDetail& entry) {
    const int limit = entry.exchangelimit() ? entry.exchangelimit() : 9999;
    return std::pair(entry.exchangecnt() >= limit, entry.exchangeid());
  };
  return place(one) < place(other);
}
namespace {
void Sort(protocol::ProExchangeStoreList& store) {
  std::sort(store.mutable_list()->begin(), store.mutable_list()->end(), Event_ExchangeCompare);
}
}  // namespace

void Event_EXCHANGE_STORE_LIST_ACK(Held<protocol::ProExchangeStoreList> store) {
  // Settles the request for every store, although only the arena store below uses the result.
  const bool wanted = Answered(listRequest);
  // Sorted before it is kept, so that readers of the event data find the final order.
  Sort(store.edit());
  Event_Keep(store->type(), EXCHANGE_STORE_LIST_ACK, &EventData::store, store);
  // External pages request the stores of the arena and of the first seven days.
  if (wanted && store->type() == SOLO_EVENT_PVP_ARENA_PVP_EXCHANGE) return Event_ExchangeOpen(store->type());
  if (store->type() != SOLO_EVENT_NEWBIE) return;
  Task_SetSevenDaysExchangeList(store);
  Task_Detail_RefreshCurrActive7DaysTab();
}

// Adds the number of exchanges, but only once if the response is a duplicate. Several stores can contain the same entry.
void Event_EXCHANGE_STORE_ACK(const protocol::ItemExchangeInfo& exchange) {
  if (!Answered(exchangeRequest)) return;
  for (const int type : Event_KnownTypes()) {
    Held<protocol::ProExchangeStoreList>& store = Event_EditData(type).store;
    if (!store) continue;
    auto& entries = *store.edit().mutable_list();
    const auto entry = std::ranges::find(entries, exchange.id(), &ExchangeDetail::exchangeid);
    if (entry == entries.end()) continue;
    // Must come before the sort, after which `entry` may point to a different element.
    entry->set_exchangecnt(entry->exchangecnt() + exchange.cnt());
    // The new count may have used up the entry, which then moves behind the others. With limit 3,
    // this happens when the count goes from 2 to 3.
    Sort(store.edit());
    Event_News(type, EXCHANGE_STORE_ACK);
    if (type == SOLO_EVENT_NEWBIE) Task_Detail_RefreshCurrActive7DaysTab();
  }
}

MODULE(Events, EventStores) {
  // Forgets earlier requests before both are registered again.
  listRequest = exchangeRequest = {};
  Await_Outside(EXCHANGE_STORE_LIST_REQ, listRequest);
  Await_Outside(EXCHANGE_STORE_NEW_REQ, exchangeRequest);
  HANDLE(EXCHANGE_STORE_LIST_ACK, Event_EXCHANGE_STORE_LIST_ACK);
  HANDLE(EXCHANGE_STORE_ACK, Event_EXCHANGE_STORE_ACK);
}
