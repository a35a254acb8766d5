#include "store/Purchase.h"

#include <set>

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Skin/CitySkin.h"
#include "UISystem/Changed.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/CommonAck.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/PortalSettings.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "host/AccountData.h"
#include "host/Audio.h"
#include "host/Cjson.h"
#include "host/Http.h"
#include "host/Platform.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/EventPacks.h"
#include "store/Packs.h"
#include "store/PendingPayments.h"

namespace {
using protocol::IAPFinishRsp;
using protocol::IAPPackageInfo;

constexpr int kPurchaseKnown = 448;  // the error code for a receipt that the server already knows
constexpr int kFree = 1;             // the `paytype` of a free pack

// Payments whose items the player has seen. A receipt is sent again until the app store has deleted it, even after the next
// login, and the server responds each time.
Kept<std::set<std::string>> shownPayments;

Kept<std::map<std::string, void (*)(const IAPPackageInfo&), std::less<>>> buyers;

bool IsFirstAnswer(const IAPFinishRsp& answer) {
  for (const std::string& name : {answer.transactionid(), answer.googlepaypurchasetoken(), answer.receipt()})
    if (!name.empty()) return shownPayments->insert(name).second;
  return true;
}

// ---- Payments in the app store

void OnGooglePay(const zgame::Cjson& payment) {
  Util_SavePesiaPay(payment.GetValueStr("productID"), payment.toString());
  Packet_Full(IAP_FINISH_REQ, Util_GetFinishInfo(payment));
}

void OnAmazonPay(const zgame::Cjson& payment) {
  protocol::IAPFinishInfo info = Util_GetFinishInfo(payment);
  info.set_iaptype(IAP_TYPE_AWS);
  info.set_packageid(static_cast<int>(payment.GetValueInt("id")));
  info.clear_orderid();
  info.clear_googlepaypurchasetoken();
  Packet_Full(IAP_FINISH_REQ, info);
}

void OpenPaymentStation(const zgame::Cjson& command) {
  zgame::openURL(std::string(kPaymentStation) +
                 "/paystation2/?access_token=" + zgame::Http_Encode(command.GetValueStr("xsollapaytoken")));
}

// ---- The items

// Returns the items of the bought pack, as listed in its offer. If the pack is from the shop, requests the shop's packs
// again: it may be sold out.
ItemList TakeFromOffer(const IAPPackageInfo& bought, bool wanted) {
  const ItemList ofEvent = Event_TakePack(bought);
  const auto isBought = [&](const IAPPackageInfo& package) { return package.id() == bought.id(); };
  const auto& packages = g_IAPListInfo->list();
  const auto inShop = std::ranges::find_if(packages, isBought);
  const bool alone = g_onlyOneIapInfo && isBought(*g_onlyOneIapInfo);
  if (inShop == packages.end() && !alone) return ofEvent;
  const ItemList items = PackItems(inShop != packages.end() ? *inShop : *g_onlyOneIapInfo);
  wanted ? void(GameLogic_IapListReq(false)) : Purchase_AskForPacks();
  return items;
}

// Informs all features about the purchase. Shows the items only if `wanted`: free packs have no receipt to detect duplicate
// responses.
void ShowGoods(const IAPFinishRsp& answer, bool wanted) {
  const IAPPackageInfo& package = answer.package();
  if (wanted) zgame::PlayEffect("Sfx_RewardReceived.ogg");
  for (const auto& [feature, take] : *buyers) take(package);
  if (answer.paytype() != kFree) g_FirstPayRewardItems.clear();

  const ItemList items = TakeFromOffer(package, wanted);
  const int type = package.type();
  const bool card = type == IAP_MONTHLY_CARD || type == IAP_WEEKLY_CARD || type == IAP_GROUP_WEEKLY_CARD;
  if (wanted && !card && !items.empty()) RewardShowManager_ShowItemReward(items);
  Packs_Changed();
  EventPage_ListCame(true);  // event pages request their data again, because some packs unlock more than their items
  MaiMenuBar_IAPPRivilegeRefresh();
}

// ---- Reports to the device platform about its receipts

zgame::Cjson Report(std::string_view command, const IAPFinishRsp& answer) {
  zgame::Cjson report = zgame::Cjson::Create();
  report.SetValueStr("cmd", command);
  report.SetValueStr("productID", answer.package().productid());
  report.SetValueStr("roleId", std::to_string(GetAccountInfo().uid));
  report.SetValueStr("TransactionID", answer.transactionid());
  report.SetValueStr("GooglePayPurchaseToken", answer.googlepaypurchasetoken());
  return report;
}

void ReportSuccess(const IAPFinishRsp& answer) {
  const IAPPackageInfo& package = answer.package();
  zgame::Cjson report = Report("paysuc", answer);
  report.SetValueStr("serverId", std::to_string(GetAccountData().GetHomeServerID()));
  report.SetValueStr("productName", package.title());
  report.SetValueStr("roleName", GetAccountData().GetStringParam(Account::Name));
  report.SetValueInt("count", 1);
  report.SetValueInt("diamondCount", package.diamonds());
  report.SetValueInt("Price", GetIntPartOfNumber(package.price()));
  report.SetValueStr("Receipt", answer.receipt());
  report.SetValueInt("FirstPay", answer.firstpay());
  zgame::sendJsonCmdToPlatForm(report.toString());
  UI_ClosePageLayerByName("UI/diamond_returngif");
  UI_ClosePageLayerByName("UI/diamond_GodsDetail");
}
}  // namespace

void Gamelogic_IapFinishRSP(const IAPFinishRsp& answer) {
  const bool free = answer.paytype() == kFree;
  const bool wanted = !free || Answered(g_iapOrder);  // a free pack is only shown if its claim was still pending
  Answered();
  if (!free) Util_RemovePesiaPay(answer);
  const int code = answer.code();
  // If the server already knows the receipt, it has granted the items. Its first response may have been lost.
  const bool granted = code == ErrorCode::OK || code == ErrorCode::IAP_VERIFY_REPEAT;
  const bool first = granted && (free || IsFirstAnswer(answer));
  if (first) ShowGoods(answer, wanted);
  if (free || m_httpUrl->starts_with(kTestNetwork)) return;
  switch (code) {
    case ErrorCode::OK:
      if (first) ReportSuccess(answer);
      return;
    case ErrorCode::IAP_VERIFY_REPEAT: return zgame::sendJsonCmdToPlatForm(Report("repeiptValidated", answer).toString());
    case ErrorCode::IAP_RECEIPT_ERR: return zgame::sendJsonCmdToPlatForm(Report("repeiptRefresh", answer).toString());
  }
}

void Purchase_On(std::string_view feature, void (*take)(const IAPPackageInfo& bought)) {
  (*buyers)[std::string(feature)] = take;
}

void Gamelogic_IapSyncSeq(const protocol::SingleInt64& settled) { RemoveReceipt(settled.id()); }

namespace {
protocol::IAPListReq ForPacks() {
  protocol::IAPListReq request;
  request.set_iaptype(Util_GetCurIAPType());
  request.set_locale(0);
  return request;
}
}  // namespace

void Purchase_AskForPacks() {
  if (!Util_IsBanShuVersion()) Packet_Full(IAP_LIST_REQ, ForPacks());
}

bool GameLogic_IapListReq(bool opensShop) {
  if (Util_IsBanShuVersion()) {
    Tip("LC_COMMON_function_closed");
    return false;
  }
  Skin_JustReqSkinList();
  Request(IAP_LIST_REQ, ForPacks(), opensShop ? g_shopWanted : g_packsWanted);
  return true;
}

MODULE(Account, Purchase) {
  Day_Begun.always(Purchase_AskForPacks);  // there are new free packs each day
  Await_Outside(IAP_GET_FREE_PKG_REQ, g_iapOrder);
  HANDLE(IAP_FINISH_RSP, Gamelogic_IapFinishRSP);
  HANDLE(IAP_SYNC_SEQ, Gamelogic_IapSyncSeq);
  OnPlatformCommand("googlepay", OnGooglePay);
  OnPlatformCommand("amazonpay", OnAmazonPay);
  OnPlatformCommand("OpenXsollaUi", OpenPaymentStation);
  Ack_On(IAP_FINISH_REQ, [](const protocol::CommonAckInfo& answer) {
    if (answer.code()) PendingPayments_Refused(answer.code() == kPurchaseKnown);
    return answer.code() == kPurchaseKnown;
  });
}
