#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ShopPrice.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"

// Exchanges of items, as rows of a table: in the market of an event, or on other pages of the game.
namespace practice {
namespace {
using Exchanges = std::map<int, int>;  // how often, by ID
Exchanges& DoneBy(Session& session) { return ThisRound(*session.role).Of<Exchanges>("exchanges"); }

// Returns the exchanges of an event: its own or, if it has none, the common ones. Common rows without a limit belong to
// other pages.
std::vector<zgame::DataRow> EntriesOf(int type) {
  std::vector<zgame::DataRow> own, any;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileItemExchange); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileItemExchange, i);
    if (row.GetInt("EventType") == type) own.push_back(row);
    if (!row.GetInt("EventType") && row.GetInt("ExchangeNum")) any.push_back(row);
  }
  return own.empty() ? any : own;
}

// Returns the price in diamonds of an exchange that takes no items: a tenth less than in the shop. Returns 0 if it takes
// items.
int64_t DiamondsFor(const zgame::DataRow& row) {
  constexpr int kRare = 50;  // price of an item that the shop doesn't sell
  if (!row.GetChar("NeedItem").empty()) return 0;
  int64_t price = 0;
  for (const ItemCount& gain : GetItemList(row.GetChar("ExchangeItem"))) {
    const int each = CommUIFunc_GetShopPrice(gain.id);
    price += gain.count * (each ? each : kRare);
  }
  return price * 9 / 10;
}

void SendStore(Session& session, const protocol::SingleInt32& type) {
  protocol::ProExchangeStoreList store;
  store.set_type(type.id());
  for (const zgame::DataRow& row : EntriesOf(type.id())) {
    protocol::ExchangeDetail& entry = *store.add_list();
    entry.set_exchangeid(row.GetInt("ID"));
    entry.set_exchangelimit(row.GetInt("ExchangeNum"));
    entry.set_exchangecnt(DoneBy(session)[entry.exchangeid()]);
    AddItems(*entry.mutable_itemsreq(), GetItemList(row.GetChar("NeedItem")));
    if (const int64_t diamonds = DiamondsFor(row)) {
      protocol::SimpleRes& price = *entry.add_resreq();
      price.set_type(RES_DIAMOND);
      price.set_amount(diamonds);
    }
    AddItems(*entry.mutable_itemsget(), GetItemList(row.GetChar("ExchangeItem")));
  }
  if (const auto complete = EventOf(type.id()).store) complete(session, store);
  session.Send(EXCHANGE_STORE_LIST_ACK, store);
}

void Exchange(Session& session, const protocol::BatchExchange& request) {
  constexpr int kMost = 10'000;
  const zgame::DataRow row = GetGameData(DataFileItemExchange, std::to_string(request.id()));
  const int count = request.cnt(), limit = row.GetInt("ExchangeNum");
  int& done = DoneBy(session)[request.id()];
  if (!row || count < 1 || count > kMost || (limit && done + count > limit))
    return session.Refuse(EXCHANGE_STORE_NEW_REQ, "That is all there was.");
  if (const int type = row.GetInt("EventType"); type && !IsListed(session, type))
    return session.Refuse(EXCHANGE_STORE_NEW_REQ, "This event is over.");
  ItemList changes;
  for (const ItemCount& price : GetItemList(row.GetChar("NeedItem"))) {
    if (session.role->ItemAmount(price.id) < price.count * count)
      return session.Refuse(EXCHANGE_STORE_NEW_REQ, "You have too few for this.");
    changes.push_back({price.id, -price.count * count});
  }
  if (const int64_t diamonds = DiamondsFor(row) * count; diamonds && !PayDiamonds(session, EXCHANGE_STORE_NEW_REQ, diamonds))
    return;
  protocol::ItemExchangeInfo exchanged;
  exchanged.set_id(request.id());
  exchanged.set_cnt(count);
  exchanged.set_eventtype(row.GetInt("EventType"));
  for (const ItemCount& gain : GetItemList(row.GetChar("ExchangeItem"))) {
    changes.push_back({gain.id, gain.count * count});
    AddItems(*exchanged.mutable_items(), {changes.back()});
  }
  done += count;
  GiveItems(session, changes);
  session.Send(EXCHANGE_STORE_ACK, exchanged);
}
}  // namespace

ANSWERS(Stores) {
  answers.Add(EXCHANGE_STORE_LIST_REQ, &SendStore);
  answers.Add(EXCHANGE_STORE_NEW_REQ, &Exchange);
}

}  // namespace practice
