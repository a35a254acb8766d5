#pragma once
#include <string>
#include <string_view>

namespace protocol {
class IAPPackageInfo;
}

// What a pack costs, as its store says it.
struct PackPrice {
  std::string price;
  std::string reference;  // beside a discount: the price without it, or that the pack is free
};
PackPrice Util_GetPriceStr(const protocol::IAPPackageInfo& pack, std::string_view reference = {});
std::string Util_GetPriceStrByProductID(std::string_view productID);   // "" while the store has told none
std::string Util_GetPersianHillaPayPrice(std::string_view productID);  // in rials; "" for a product without one

// A price text, "US$4.99", with the amount before or after a discount, in ten-thousandths; "" without an amount.
std::string Util_GetOriginalPrice(std::string_view price, double discount);
std::string Util_GetDiscountPrice(std::string_view price, double discount);
