/*
 * Trades a player's items for others by a row of the exchange table, several times at once if
 * asked. The needed items are taken together before anything is given.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

// Items for others, as the table of exchanges tells.
namespace practice {
namespace {
void Exchange(Session& session, const protocol::BatchExchange& request) {
  const zgame::DataRow row = GetGameData(DataFileItemExchange, std::to_string(request.id()));
  const int count = request.cnt();
  // The upper limit also keeps the products below small, where amounts are multiplied by the
  // count.
  if (!row || count <= 0 || count > 100'000) return session.Refuse(EXCHANGE_STORE_NEW_REQ, "This exchange is over.");
  ItemList needed = GetItemList(row.GetChar("NeedItem"));
  // A row that needs 3 of an item takes 60 for 20 exchanges.
  for (ItemCount& item : needed) item.count *= count;
  if (!TakeItems(session, EXCHANGE_STORE_NEW_REQ, needed)) return;
  protocol::ItemExchangeInfo answer;
  answer.set_id(request.id());
  answer.set_cnt(count);
  for (const ItemCount& item : GetItemList(row.GetChar("ExchangeItem"))) {
    GiveItem(session, item.id, item.count * count);
    AddItems(*answer.mutable_items(), {{item.id, item.count * count}});
  }
  session.Send(EXCHANGE_STORE_ACK, answer);
}
}  // namespace

ANSWERS(Exchange) { answers.Add(EXCHANGE_STORE_NEW_REQ, &Exchange); }

}  // namespace practice
