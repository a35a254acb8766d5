#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "practice/Device.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"

namespace practice {

namespace {
// Those of the diamond shop, list 0, or of an event. Each has an ID and a product of its own.
protocol::IAPListInfo Packs(int list) {
  struct Pack {
    const char *title, *price;
    int diamonds, item, count, tab, hero = 0;
  };
  protocol::IAPListInfo packs;
  packs.set_type(list);
  for (const Pack& pack :
       {Pack{"Purse of diamonds", "0.99", 100, 201, 5, 0}, Pack{"Chest of diamonds", "4.99", 600, 211, 3, 0},
        Pack{"Hoard of diamonds", "9.99", 300, 301, 10, 1}, Pack{"Xerxes joins you", "19.99", 1000, 5023, 10, 0, 23}}) {
    if (list && pack.hero) continue;
    protocol::IAPPackageInfo& entry = *packs.add_list();
    entry.set_id(list * 10 + packs.list_size());
    entry.set_type(pack.hero ? IAP_RECOMMEND : list);
    entry.set_heroid(pack.hero);
    entry.set_adpkgicon(1);
    entry.set_adherotext(1);
    entry.set_kind(packs.list_size());
    entry.set_productid("practice." + (list ? std::to_string(list) + "." : "") + pack.price);
    entry.set_disprice("$" + std::string(pack.price));
    entry.set_title(pack.title);
    entry.set_diamonds(pack.diamonds);
    entry.set_subscribe(pack.tab);
    if (list) entry.set_limit(5);
    protocol::ProItemInfo& item = *entry.add_list()->mutable_item();
    item.set_id(pack.item);
    item.set_amount(pack.count);
  }
  if (const auto complete = EventOf(list).packs) complete(packs);
  return packs;
}

std::optional<protocol::IAPPackageInfo> FindPack(const std::string& product) {
  std::vector<int> lists{0};
  for (int list = IAP_EVENT_PKG; list <= IAP_SPECIAL_EVENT_L; ++list) lists.push_back(list);
  for (int list : lists) {
    const protocol::IAPListInfo packs = Packs(list);
    const auto pack = std::ranges::find(packs.list(), product, &protocol::IAPPackageInfo::productid);
    if (pack != packs.list().end()) return *pack;
  }
  return {};
}
}  // namespace

const protocol::IAPListInfo& ShopPacks() {
  static const protocol::IAPListInfo packs = Packs(0);
  return packs;
}

namespace {
void List(Session& session, const protocol::IAPListReq&) { session.Send(IAP_LIST_RSP, ShopPacks()); }

void ListByType(Session& session, const protocol::IAPListByType& request) {
  session.Send(IAP_LIST_BY_TYPE_ACK, Packs(request.type()));
}

void SignUp(Session& session, const protocol::IAPCommonReq& request) {
  protocol::IAPCommonRsp order;
  order.set_orderid("order-" + std::to_string(request.packageid()));
  session.Send(IAP_SIGN_RSP, order);
}

// A receipt brings its goods once. The store may forget it as soon as it is known here.
void Finish(Session& session, const protocol::IAPFinishInfo& payment) {
  protocol::IAPFinishRsp answer;
  answer.set_transactionid(payment.transactionid());
  const auto pack = FindPack(payment.productid());
  if (!pack) {
    answer.set_code(ErrorCode::IAP_RECEIPT_ERR);
    answer.mutable_package()->set_productid(payment.productid());
    return session.Send(IAP_FINISH_RSP, answer);
  }
  const bool first = session.practice.world.receipts.insert(payment.transactionid()).second;
  if (first) {
    for (const auto count : session.answers.atPurchase) count(session, *pack);
    GiveResource(session, RES_DIAMOND, pack->diamonds());
    GiveItems(session, PackItems(*pack));
  }
  answer.set_code(first ? ErrorCode::OK : ErrorCode::IAP_VERIFY_REPEAT);
  answer.set_transactionid(payment.transactionid());
  *answer.mutable_package() = *pack;
  session.Send(IAP_FINISH_RSP, answer);
  protocol::SingleInt64 settled;
  settled.set_id(payment.clientpayseq());
  session.Send(IAP_SYNC_SEQ, settled);
}
}  // namespace

ANSWERS(Shop) {
  answers.Add(IAP_LIST_REQ, &List);
  answers.Add(IAP_LIST_BY_TYPE_REQ, &ListByType);
  answers.Add(IAP_SIGN_REQ, &SignUp);
  answers.Add(IAP_FINISH_REQ, &Finish);
}

}  // namespace practice
