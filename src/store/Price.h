#pragma once
#include <string>
#include <string_view>

namespace protocol {
class IAPPackageInfo;
}

// The price of a pack, as the app store shows it.
struct PackPrice {
  std::string price;
  std::string reference;  // next to a discount: the price without it, or that the pack is free
};
PackPrice Util_GetPriceStr(const protocol::IAPPackageInfo& pack, std::string_view reference = {});
std::string Util_GetPriceStrByProductID(std::string_view productID);   // "" until the app store has sent the price
std::string Util_GetPersianHillaPayPrice(std::string_view productID);  // in rials; "" for an unknown product

// Return a price without its discount, or with a discount, in the format of the text ("US$4.99"); "" if it has no amount.
// `discount` is in ten-thousandths. The first function takes the part that was deducted, the second one the part that
// remains.
std::string Util_GetOriginalPrice(std::string_view price, double discount);
std::string Util_GetDiscountPrice(std::string_view price, double discount);
