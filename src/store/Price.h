#pragma once
#include <string>
#include <string_view>

namespace protocol {
class IAPPackageInfo;
}

// The texts for the price of a pack.
struct PackPrice {
  std::string price;
  std::string reference;  // a price to compare it with, or the text that the pack is free
};
PackPrice Util_GetPriceStr(const protocol::IAPPackageInfo& pack, std::string_view reference = {});
std::string Util_GetPriceStrByProductID(std::string_view productID);   // "" until the app store has sent the price
std::string Util_GetPersianHillaPayPrice(std::string_view productID);  // in rials; "" for an unknown product

// Return a price without its discount, or with a discount, in the format of the text ("US$4.99"); "" if it has no amount.
// `discount` is in ten-thousandths: for the first function the part that was deducted, for the second one the part that
// remains.
std::string Util_GetOriginalPrice(std::string_view price, double discount);
std::string Util_GetDiscountPrice(std::string_view price, double discount);
