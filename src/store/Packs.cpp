/*
 * Sends orders for packs to the server and commands about payments to the device platform.
 * Util_BuyPacket stores the pack and requests an order; after the server's approval,
 * DiamondShop_IAP_SIGN_RSP calls GooglePay with the order ID. The price queries at the end turn a
 * list of packs into numbered fields of one command.
 */
#include "store/Packs.h"

#include <set>

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "core/Edition.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/PlatformCommand.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Platform.h"
#include "login/Portal.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/PendingPayments.h"

Kept<Held<protocol::IAPPackageInfo>> g_iapInfo;
Wanted g_iapOrder;

void Util_BuyPacket(const protocol::IAPPackageInfo& pack, bool coupon) {
  protocol::IAPCommonReq request;
  request.set_token(s_GameServerPath.m_token);
  request.set_appstore("");
  request.set_iaptype(Util_GetCurIAPType());
  request.set_packageid(pack.id());
  request.set_packagecount(1);
  request.set_productid(pack.productid());
  request.set_touserid(0);
  request.set_extdata("");
  request.set_isdiscountprice(coupon);
  // Set before the request, because the handler of the response takes the product and title from
  // here.
  g_iapInfo = Held(pack);
  Request(IAP_SIGN_REQ, request, g_iapOrder);
}
void Util_TakeFreePacket(int listType) { Request(IAP_GET_FREE_PKG_REQ, listType, g_iapOrder); }

ItemList PackItems(const protocol::IAPPackageInfo& pack) {
  ItemList items;
  // Entries without an item are skipped, so the result can be shorter than the pack's list.
  for (const protocol::IAPItemInfo& entry : pack.list())
    if (entry.has_item()) items.push_back({entry.item().id(), entry.item().amount()});
  return items;
}

int Util_FindPackByDiamonds(std::string_view price) {
  // Compares texts, not amounts: "49.99" becomes "$49.99" and must equal the pack's price exactly.
  // Only the pack's text is trimmed, so pass the price without spaces.
  return DiamondShop_ChoosePack([wanted = "$" + std::string(price)](const protocol::IAPPackageInfo& pack) {
    return Util_Trim(pack.disprice()) == wanted;
  });
}

void GooglePay(const StorePayment& payment) {
  const AccountInfo account = GetAccountInfo();
  zgame::Cjson command = zgame::Cjson::Create();
  command.SetValueStr("cmd", "pay");
  // Carries the server's order ID along with the payment.
  command.SetValueStr("callBackInfo", payment.orderID);
  command.SetValueStr("productID", payment.productID);
  command.SetValueStr("serverId", std::to_string(GetAccountData().GetIntParam(Account::LocationServerID)));
  command.SetValueStr("productName", payment.productName);
  command.SetValueStr("roleName", GetAccountData().GetStringParam(Account::Name));
  command.SetValueInt("count", 1);
  command.SetValueInt("diamondCount", payment.diamonds);
  command.SetValueStr("roleId", std::to_string(account.uid));
  command.SetValueStr("accountId", account.account);
  if (Util_IsPesianGoogleVersion()) command.SetValueStr("price", payment.hillaPayPrice);
  zgame::sendJsonCmdToPlatForm(command.toString());
}

// Receipts can wait in two places: on the device platform, and in the stored list that
// Util_PopPesiaPay sends from.
void PopReceipt() {
  SendPlatformCommand("popReceipt");
  Util_PopPesiaPay();
}

void RemoveReceipt(int64_t paySequence) { SendPlatformCommand("removeReceipt", {{"timeStamp", paySequence}}); }

namespace {
// Sends a value of each pack to the device platform, but equal values only once. The fields are named by `key` and a number
// from 1.
void Query(std::string_view command, const std::string& key, const StorePacks& packs,
           const std::string& (protocol::IAPPackageInfo::*value)() const) {
  std::set<std::string> asked;
  std::vector<std::pair<std::string, TextValue>> fields;
  for (const protocol::IAPPackageInfo& pack : packs) {
    // The set has already grown when its size is read, so the numbers start at 1 and have no gaps.
    // The values A, B, A, C with the key "id" give id1=A, id2=B, id3=C.
    if (asked.insert((pack.*value)()).second) fields.emplace_back(key + std::to_string(asked.size()), (pack.*value)());
  }
  if (!fields.empty()) SendPlatformCommand(command, fields);
}
}  // namespace

void QuerySku(const StorePacks& packs) { Query("querySku", "id", packs, &protocol::IAPPackageInfo::productid); }
// Asks by price text instead of product ID, so packs with an equal price share one field.
void QueryPrice(const StorePacks& packs) { Query("XsollaqueryPrice", "price", packs, &protocol::IAPPackageInfo::disprice); }
