#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "core/GameData.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

// Items for others, as the table of exchanges tells.
namespace practice {
namespace {
void Exchange(Session& session, const protocol::BatchExchange& request) {
  const zgame::DataRow row = GetGameData(DataFileItemExchange, std::to_string(request.id()));
  const int count = request.cnt();
  if (!row || count <= 0 || count > 100'000) return session.Refuse(EXCHANGE_STORE_NEW_REQ, "This exchange is over.");
  const auto needed = GetItemList(row.GetChar("NeedItem"));
  for (const ItemCount& item : needed)
    if (session.role->ItemAmount(item.id) < item.count * count)
      return session.Acknowledge(EXCHANGE_STORE_NEW_REQ, ErrorCode::ITEM_CNT_ERR, "You have too few of these.");
  for (const ItemCount& item : needed) GiveItem(session, item.id, -item.count * count);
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
