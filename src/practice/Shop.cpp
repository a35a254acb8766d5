#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "practice/Session.h"
#include "practice/Device.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"

namespace practice {

const protocol::IAPListInfo& ShopPacks() {
  struct Pack {
    const char *title, *price;
    int diamonds, item, count, tab;
  };
  static const protocol::IAPListInfo list = [] {
    protocol::IAPListInfo packs;
    for (const Pack& pack : {Pack{"Purse of diamonds", "0.99", 100, 201, 5, 0}, Pack{"Chest of diamonds", "4.99", 600, 211, 3, 0},
                             Pack{"Diamonds every day", "9.99", 300, 301, 10, 1}}) {
      protocol::IAPPackageInfo& entry = *packs.add_list();
      entry.set_id(packs.list_size());
      entry.set_kind(packs.list_size());
      entry.set_productid("practice." + std::string(pack.price));
      entry.set_disprice("$" + std::string(pack.price));
      entry.set_title(pack.title);
      entry.set_diamonds(pack.diamonds);
      entry.set_subscribe(pack.tab);
      protocol::ProItemInfo& item = *entry.add_list()->mutable_item();
      item.set_id(pack.item);
      item.set_amount(pack.count);
    }
    return packs;
  }();
  return list;
}

namespace {
void List(Session& session, const protocol::IAPListReq&) { session.Send(IAP_LIST_RSP, ShopPacks()); }

void SignUp(Session& session, const protocol::IAPCommonReq& request) {
  protocol::IAPCommonRsp order;
  order.set_orderid("order-" + std::to_string(request.packageid()));
  session.Send(IAP_SIGN_RSP, order);
}

// A receipt brings its goods once. The store may forget it as soon as it is known here.
void Finish(Session& session, const protocol::IAPFinishInfo& payment) {
  const auto& packs = ShopPacks().list();
  protocol::IAPFinishRsp answer;
  answer.set_transactionid(payment.transactionid());
  const auto pack = std::ranges::find(packs, payment.productid(), &protocol::IAPPackageInfo::productid);
  if (pack == packs.end()) {
    answer.set_code(ErrorCode::IAP_RECEIPT_ERR);
    answer.mutable_package()->set_productid(payment.productid());
    return session.Send(IAP_FINISH_RSP, answer);
  }
  const bool first = session.practice.world.receipts.insert(payment.transactionid()).second;
  if (first) {
    session.role->Add(RES_DIAMOND, pack->diamonds());
    session.Send(SYNC_RES_NTF, session.role->resources);
    for (const protocol::IAPItemInfo& entry : pack->list()) {
      session.role->AddItem(entry.item().id(), static_cast<int>(entry.item().amount()));
      SendItem(session, entry.item().id());
    }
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

void Shop_Answers(Answers& answers) {
  answers.Add(IAP_LIST_REQ, &List);
  answers.Add(IAP_SIGN_REQ, &SignUp);
  answers.Add(IAP_FINISH_REQ, &Finish);
}

}  // namespace practice
