#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include <google/protobuf/repeated_field.h>

#include "core/ItemList.h"
#include "core/Waiting.h"
#include "host/Held.h"
#include "host/Kept.h"

namespace protocol {
class IAPPackageInfo;
}

// Packs that are sold for real money. The server registers the order, the app store takes the payment, and the server grants
// the items for the app store's receipt (store/Purchase.h).
void Util_BuyPacket(const protocol::IAPPackageInfo& pack, bool coupon = false);
void Util_TakeFreePacket(int listType);  // claims the free pack of a list
ItemList PackItems(const protocol::IAPPackageInfo& pack);
extern Kept<Held<protocol::IAPPackageInfo>> g_iapInfo;  // the last pack that the player has ordered
extern Wanted g_iapOrder;                               // the pending order, or the pending claim of a free pack

// Selects the tab of the diamond shop's pack with this price in US dollars ("49.99"). Returns its index there, from 0, or -1
// for none.
int Util_FindPackByDiamonds(std::string_view price);

// What the app store needs to know for a payment.
struct StorePayment {
  std::string productID, productName;
  std::string orderID;  // from the server's response to the order
  int diamonds = 0;
  std::string hillaPayPrice;  // in rials, for the Persian edition on Google Play
};
void GooglePay(const StorePayment& payment);  // starts a payment in the app store of any edition
void PopReceipt();                            // sends receipts again that the server hasn't confirmed yet
void RemoveReceipt(int64_t paySequence);      // makes the app store delete a receipt that the server has confirmed

// Request the prices in the player's currency from the app store.
using StorePacks = google::protobuf::RepeatedPtrField<protocol::IAPPackageInfo>;
void QuerySku(const StorePacks& packs);
void QueryPrice(const StorePacks& packs);  // for the Xsolla edition
