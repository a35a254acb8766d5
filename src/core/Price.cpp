/*
 * Finds the price texts of a shop pack and calculates a price before or after a discount.
 * Util_IsPesianGoogleVersion decides where a price comes from: the table below, with " IRR" added,
 * or g_IAPListPrice. The discount functions get only a finished text with a currency in it, so
 * ScalePrice has to find the amount, read it, multiply it and write it back with the same kind of
 * decimal mark.
 */
#include "core/Price.h"

#include <cmath>
#include <map>

#include "core/Edition.h"
#include "core/Number.h"
#include "core/Text.h"
#include "protobuf/shop2.pb.h"
#include "outside/DiamondShop.h"

namespace {
constexpr int kFree = 999;  // in place of a discount
// Discounts passed to the functions at the end count in ten-thousandths, so 2500 is a quarter.
constexpr double kWhole = 10000;

const std::map<std::string_view, const char*> m_HillaPayPriceTab = {
    {"com.quorlin.varnhold.0", "0"},           {"com.quorlin.varnhold.0049", "60000"},
    {"com.quorlin.varnhold.0099", "100000"},   {"com.quorlin.varnhold.0199", "200000"},
    {"com.quorlin.varnhold.0499", "500000"},   {"com.quorlin.varnhold.0799", "800000"},
    {"com.quorlin.varnhold.0999", "1000000"},  {"com.quorlin.varnhold.1599", "1600000"},
    {"com.quorlin.varnhold.1999", "2000000"},  {"com.quorlin.varnhold.2499", "2500000"},
    {"com.quorlin.varnhold.2999", "3000000"},  {"com.quorlin.varnhold.4999", "5000000"},
    {"com.quorlin.varnhold.7999", "8000000"},  {"com.quorlin.varnhold.9999", "10000000"},
};

std::string Rials(std::string_view productID) { return Util_GetPersianHillaPayPrice(productID) + " IRR"; }

std::string StorePrice(const std::string& productID) {
  const auto price = g_IAPListPrice.find(productID);
  return price == g_IAPListPrice.end() ? "" : price->second;
}

constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kAmount = "0123456789!\"#$%&'()*+,-./:;<=>?@[\\]^_`{|}~";

// An amount in a text, from its first digit to its last: "1,234.50" in "(US$1,234.50)".
struct Amount {
  size_t start, size;
};
// Returns size 0 if no digit follows `from`; ScalePrice ends its loop on that.
Amount FindAmount(std::string_view text, size_t from) {
  const size_t start = text.find_first_of(kDigits, from);
  if (start == text.npos) return {text.size(), 0};
  // Without a character outside kAmount the search gives npos, and substr then takes the rest of
  // the text. The run may end in punctuation, so the next line cuts it after its last digit:
  // "1,234.50)" becomes "1,234.50".
  const std::string_view run = text.substr(start, text.find_first_not_of(kAmount, start) - start);
  return {start, run.find_last_of(kDigits) + 1};
}

// "4,99" has its decimals behind a comma, as much of Europe writes them; "1,234" and "1,234.50" have not.
bool HasDecimalComma(std::string_view amount) {
  // At most two digits may follow the comma. "4,99" has 4 - 1 = 3 characters from the comma on and
  // passes; "1,234" has 5 - 1 = 4 and doesn't.
  const size_t comma = amount.rfind(',');
  return comma != amount.npos && amount.size() - comma <= 3 && amount.find('.', comma) == amount.npos;
}
// Swapping twice restores the text. ScalePrice relies on this to calculate with a decimal point
// and then return to the comma: "1.234,50" becomes "1,234.50" and back.
void SwapMarks(std::string& amount) {
  for (char& c : amount) c = c == ',' ? '.' : c == '.' ? ',' : c;
}

double ReadAmount(std::string_view amount) {
  const std::vector<std::string> parts = Split(GetNotFormatNumStr(amount), '.');
  // The number of digits sets the divisor, so zeros at the front count: "05" is 5 / 100 = 0.05,
  // and "5" is 5 / 10 = 0.5.
  const double fraction = parts.size() > 1 ? ToNumber(parts[1]) / std::pow(10, parts[1].size()) : 0;
  return ToNumber(parts[0]) + fraction;
}

std::string WriteAmount(double amount) {
  const std::string text = ToText(amount);
  // A whole number has no point. The minimum then turns npos into the length of the text, and the
  // part behind the point is empty.
  const size_t point = std::min(text.find('.'), text.size());
  return GetFormatNumberString(std::string_view(text).substr(0, point), false) + text.substr(point);
}

// Up to the next hundredth, but not because 1.1 * 100 is a little above 110.
double RoundUp(double amount) {
  const double hundredths = amount * 100, nearest = std::round(hundredths);
  // A distance below 1e-6 counts as an error of floating point. 110.00000000000001 hundredths give
  // 1.1, but 110.2 give 1.11.
  return (std::abs(hundredths - nearest) < 1e-6 ? nearest : std::ceil(hundredths)) / 100;
}

// Only the first amount is read, and each amount in the text is replaced by its scaled value, so a
// price that is written twice stays consistent. Returns "" if the text has no digit.
std::string ScalePrice(std::string_view price, double factor) {
  const Amount first = FindAmount(price, 0);
  if (!first.size) return "";
  std::string amount(price.substr(first.start, first.size));
  const bool decimalComma = HasDecimalComma(amount);
  if (decimalComma) SwapMarks(amount);
  amount = WriteAmount(RoundUp(ReadAmount(amount) * factor));
  if (decimalComma) SwapMarks(amount);

  std::string result;
  size_t end = 0;
  for (Amount found = first; found.size; found = FindAmount(price, end)) {
    result.append(price.substr(end, found.start - end)).append(amount);
    end = found.start + found.size;
  }
  return result.append(price.substr(end));
}

// Both limits are excluded. 10000 would make Util_GetOriginalPrice divide by zero, and outside the
// range the factor stays 1.
bool Applies(double discount) { return discount > 0 && discount < kWhole; }
}  // namespace

std::string Util_GetPersianHillaPayPrice(std::string_view productID) {
  const auto price = m_HillaPayPriceTab.find(productID);
  return price == m_HillaPayPriceTab.end() ? "" : price->second;
}

PackPrice Util_GetPriceStr(const protocol::IAPPackageInfo& pack, std::string_view reference) {
  if (!pack.id()) return {};
  PackPrice price{pack.disprice(), std::string(reference)};
  const bool hillaPay = Util_IsPesianGoogleVersion();
  // The price in the pack and the caller's reference were set first and remain wherever the
  // lookups give an empty text.
  if (std::string text = Util_GetPriceStrByProductID(pack.productid()); !text.empty()) price.price = text;
  if (pack.discountprice() == kFree) {
    price.reference = GetGameTextChar("LC_OTHER_Simulator_free4");
  } else if (!hillaPay || !Util_GetPersianHillaPayPrice(pack.disstringprice()).empty()) {
    // Rials adds " IRR" even to a missing price, so its result is never empty. That is why the
    // condition above asks the table first; otherwise an unknown product would replace the
    // reference with a bare " IRR".
    if (std::string text = Util_GetPriceStrByProductID(pack.disstringprice()); !text.empty()) price.reference = text;
  }
  return price;
}

std::string Util_GetPriceStrByProductID(std::string_view productID) {
  return Util_IsPesianGoogleVersion() ? Rials(productID) : StorePrice(std::string(productID));
}

// Reverses a reduction: with 2000 the factor is 10000 / 8000 = 1.25, so "$8" becomes "$10".
std::string Util_GetOriginalPrice(std::string_view price, double discount) {
  return ScalePrice(price, Applies(discount) ? kWhole / (kWhole - discount) : 1);
}
std::string Util_GetDiscountPrice(std::string_view price, double discount) {
  return ScalePrice(price, Applies(discount) ? discount / kWhole : 1);
}
