#include "Enum/Cmd.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"

// Events where things are exchanged for others.
namespace practice {
namespace {
void SendStore(Session& session, const protocol::SingleInt32& type) {
  protocol::ProExchangeStoreList store;
  store.set_type(type.id());
  for (int number = 1; number <= 3; ++number) {
    protocol::ExchangeDetail& entry = *store.add_list();
    entry.set_exchangeid(number);
    entry.set_exchangelimit(number * 5);
    AddItems(*entry.mutable_itemsreq(), {{EventItem(0), number}});
    AddItems(*entry.mutable_itemsget(), {{EventItem(number), number}});
  }
  if (const auto complete = EventOf(type.id()).store) complete(session, store);
  session.Send(EXCHANGE_STORE_LIST_ACK, store);
}
}  // namespace

ANSWERS(Stores) { answers.Add(EXCHANGE_STORE_LIST_REQ, &SendStore); }

}  // namespace practice
