#include "store/PendingPayments.h"

#include <set>

#include "Enum/Cmd.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "host/Cjson.h"
#include "login/Portal.h"
#include "protobuf/shop2.pb.h"

namespace {
// The format of the stored list: product ID, separator, command of the device platform; the oldest payment first. It must
// not change, because all versions of the game use it.
constexpr std::string_view kBetweenPayments = "&*&*&*&", kAfterProduct = "::::";

struct Payment {
  std::string productID, receipt;
};

std::vector<Payment> StoredPayments() {
  const std::string stored = GetGameRecordConf(RecordKey::PesiaPay);
  std::vector<Payment> payments;
  for (size_t start = 0; start <= stored.size();) {
    const size_t end = std::min(stored.find(kBetweenPayments, start), stored.size());
    const std::string payment = stored.substr(start, end - start);
    const size_t split = payment.find(kAfterProduct);
    if (split != payment.npos) payments.push_back({payment.substr(0, split), payment.substr(split + kAfterProduct.size())});
    start = end + kBetweenPayments.size();
  }
  return payments;
}

void Store(const std::vector<Payment>& payments) {
  std::string text;
  for (const Payment& payment : payments) {
    text.append(text.empty() ? "" : kBetweenPayments).append(payment.productID).append(kAfterProduct);
    text.append(payment.receipt);
  }
  SetGameRecordConf(RecordKey::PesiaPay, text);
  SaveGameRecord();
}

// A receipt that contains the separator between payments would be split. So this replaces each "&" with its JSON escape.
std::string EscapeSeparator(std::string_view receipt) {
  std::string text(receipt);
  if (text.find(kBetweenPayments) == text.npos) return text;
  for (size_t at = 0; (at = text.find('&', at)) != text.npos;) text.replace(at, 1, "\\u0026");
  return text;
}

struct State {
  std::vector<std::string> m_awaitedProducts;  // products with a pending response
  int m_polls = -3;                            // calls of Util_PopPesiaPay; 1 to 3: no longer waits for responses
  std::map<std::string, int> m_sendCounts;     // by receipt
  std::set<std::string> m_sentReceipts;        // without a response yet
};
Kept<State> state;
// True after a refusal that may concern any of several receipts. Then a receipt is only sent when no other waits for a
// response, so normally from the next login on.
Kept<bool> oneByOne;

bool IsAnswered(const Payment& payment, const protocol::IAPFinishRsp& answer) {
  const zgame::Cjson receipt = zgame::Cjson::Create(payment.receipt);
  const auto names = [&](const char* key, const std::string& value) {
    return !value.empty() && receipt.GetValueStr(key) == value;
  };
  return names("TransactionID", answer.transactionid()) ||
         names("GooglePayPurchaseToken", answer.googlepaypurchasetoken()) || names("OriginalJson", answer.receipt());
}
}  // namespace

void Util_SavePesiaPay(std::string_view productID, std::string_view receipt) {
  if (!Util_IsPesiaVersion()) return;
  std::vector<Payment> payments = StoredPayments();
  const Payment payment{std::string(productID), EscapeSeparator(receipt)};
  const auto same = [&](const Payment& stored) { return stored.receipt == payment.receipt; };
  if (std::ranges::any_of(payments, same)) return;  // the device platform may report a payment more than once
  payments.push_back(payment);
  state->m_sentReceipts.insert(payment.receipt);
  Store(payments);
}

void Util_RemovePesiaPay(const protocol::IAPFinishRsp& answer) {
  if (!Util_IsPesiaVersion()) return;
  const std::string& productID = answer.package().productid();
  Util_PesiaPayUnLlimit(productID);

  // The player may have bought the product twice. Remove only the payment that the response names, or one if it names none.
  std::vector<Payment> payments = StoredPayments();
  const auto ofProduct = [&](const Payment& payment) { return payment.productID == productID; };
  auto settled = std::ranges::find_if(payments, [&](const Payment& payment) { return IsAnswered(payment, answer); });
  const bool named =
      !answer.transactionid().empty() || !answer.googlepaypurchasetoken().empty() || !answer.receipt().empty();
  if (settled == payments.end() && !named) settled = std::ranges::find_if(payments, ofProduct);
  if (settled == payments.end()) return;
  state->m_sentReceipts.erase(settled->receipt);
  payments.erase(settled);
  Store(payments);
}

// The refusal doesn't name its receipt. It is only clear which one was refused if a single receipt is pending.
void PendingPayments_Refused(bool isKnown) {
  if (state->m_sentReceipts.size() != 1) {
    oneByOne = true;
    return;
  }
  const std::string receipt = state->m_sentReceipts.extract(state->m_sentReceipts.begin()).value();
  std::vector<Payment> payments = StoredPayments();
  const auto refused = std::ranges::find(payments, receipt, &Payment::receipt);
  if (refused == payments.end()) return;
  Util_PesiaPayUnLlimit(refused->productID);
  if (!isKnown) return;
  payments.erase(refused);
  Store(payments);
}

protocol::IAPFinishInfo Util_GetFinishInfo(const zgame::Cjson& receipt) {
  protocol::IAPFinishInfo info;
  info.set_currencytype(0);
  info.set_iaptype(Util_GetCurIAPType());
  info.set_price(0);
  info.set_token(s_GameServerPath.m_token);
  info.set_productid(receipt.GetValueStr("productID"));
  info.set_transactionid(receipt.GetValueStr("TransactionID"));
  info.set_orderid(receipt.GetValueStr("id"));
  info.set_receipt(receipt.GetValueStr("OriginalJson"));
  info.set_signature(receipt.GetValueStr("Signature"));
  info.set_cardid("");
  info.set_cardpwd("");
  info.set_clientpayseq(receipt.GetValueInt("timeStamp"));
  info.set_googlepaypurchasetoken(receipt.GetValueStr("GooglePayPurchaseToken"));
  return info;
}

bool Util_PesiaPayLlimit(std::string_view productID) {
  if (TableFind(state->m_awaitedProducts, productID)) return true;
  state->m_awaitedProducts.emplace_back(productID);
  return false;
}
void Util_PesiaPayUnLlimit(std::string_view productID) { std::erase(state->m_awaitedProducts, productID); }

void Util_DoPesiaPay(std::string_view productID, std::string_view receipt) {
  const zgame::Cjson json = zgame::Cjson::Create(receipt);
  if (!json) return;
  const bool alreadySent = Util_PesiaPayLlimit(productID);
  if (alreadySent) return;
  ++state->m_sendCounts[std::string(receipt)];
  state->m_sentReceipts.emplace(receipt);
  Packet_Full(IAP_FINISH_REQ, Util_GetFinishInfo(json));
}

void Util_PopPesiaPay() {
  ++state->m_polls;
  if (state->m_polls >= 1 && state->m_polls <= 3) state->m_awaitedProducts.clear();
  // Only one payment per product is sent at a time: the one that was sent least often.
  std::vector<Payment> payments = StoredPayments();
  std::ranges::stable_sort(payments, {}, [](const Payment& payment) { return state->m_sendCounts[payment.receipt]; });
  if (*oneByOne && !payments.empty()) payments.resize(state->m_sentReceipts.empty() ? 1 : 0);
  for (const Payment& payment : payments) Util_DoPesiaPay(payment.productID, payment.receipt);
}

void Util_RestartPesiaPay() { state = State(); }
