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

// Packs that are sold for real money. The server signs a purchase up, the store of this edition takes the payment, and
// the server gives the goods for the store's receipt (store/Purchase.h).
void Util_BuyPacket(const protocol::IAPPackageInfo& pack, bool coupon = false);
void Util_TakeFreePacket(int listType);  // the gift that a list has
ItemList PackItems(const protocol::IAPPackageInfo& pack);
extern Kept<Held<protocol::IAPPackageInfo>> g_iapInfo;  // the pack bought last
extern Wanted g_iapOrder;                               // that the server signs it up, or gives what is free

// The place of the diamond shop's pack of that price, "49.99", on its tab, which the shop then shows; -1 for none.
int Util_FindPackByDiamonds(std::string_view price);

// The device's store
struct StorePayment {
  std::string productID, productName;
  std::string orderID;  // from the server's sign-up
  int diamonds = 0;
  std::string hillaPayPrice;  // Util_GetPersianHillaPayPrice
};
void GooglePay(const StorePayment& payment);  // in every edition, whatever its store
void PopReceipt();                            // asks for every receipt that the server has not settled
void RemoveReceipt(int64_t paySequence);      // the server has: the store may forget that one

// The store's prices in the player's currency
using StorePacks = google::protobuf::RepeatedPtrField<protocol::IAPPackageInfo>;
void QuerySku(const StorePacks& packs);
void QueryPrice(const StorePacks& packs);  // in the Xsolla edition
