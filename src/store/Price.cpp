/*
 * Builds the price texts of packs and recalculates prices that exist only as text. A product's
 * price comes from a fixed table in the Persian Google edition and from g_IAPListPrice in the
 * others. To apply a discount, ScalePrice finds the first amount in the text, deduces its number
 * format, scales it, rounds it up and writes it back in that format, so the currency and the words
 * around it stay as they are.
 */
#include "store/Price.h"

#include <cmath>
#include <map>

#include "core/Edition.h"
#include "core/Number.h"
#include "core/Text.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr int kFree = 999;  // the `discountprice` of a free pack
constexpr double kWhole = 10000;

// Whole rials without separators; Rials() adds the unit. The keys are views of string literals, so
// they stay valid as long as the program runs.
const std::map<std::string_view, const char*> m_HillaPayPriceTab = {
    {"com.quorlin.varnhold.0", "0"},          {"com.quorlin.varnhold.0049", "60000"},
    {"com.quorlin.varnhold.0099", "100000"},  {"com.quorlin.varnhold.0199", "200000"},
    {"com.quorlin.varnhold.0499", "500000"},  {"com.quorlin.varnhold.0799", "800000"},
    {"com.quorlin.varnhold.0999", "1000000"}, {"com.quorlin.varnhold.1599", "1600000"},
    {"com.quorlin.varnhold.1999", "2000000"}, {"com.quorlin.varnhold.2499", "2500000"},
    {"com.quorlin.varnhold.2999", "3000000"}, {"com.quorlin.varnhold.4999", "5000000"},
    {"com.quorlin.varnhold.7999", "8000000"}, {"com.quorlin.varnhold.9999", "10000000"},
};

// The unit is added even if the table doesn't know the product, so this text is never empty.
std::string Rials(std::string_view productID) { return Util_GetPersianHillaPayPrice(productID) + " IRR"; }

std::string StorePrice(const std::string& productID) {
  const auto price = g_IAPListPrice.find(productID);
  return price == g_IAPListPrice.end() ? "" : price->second;
}

constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kMarks = "!\"#$%&'()*+,-./:;<=>?@[\\]^_`{|}~";
// The no-break blanks take several bytes in UTF-8, so blanks are compared as strings and not as
// single characters.
constexpr std::string_view kBlanks[] = {" ", "\u00A0", "\u202F"};

bool IsOneOf(std::string_view characters, char c) { return characters.find(c) != characters.npos; }
// If the text has nothing but digits, the search returns npos, which the minimum turns into the
// size of the text.
size_t CountDigits(std::string_view text) { return std::min(text.find_first_not_of(kDigits), text.size()); }

// Returns the size of a blank between thousands, as in "1 290", at the start of the text; 0 for none.
size_t BlankBetweenThousands(std::string_view text) {
  // Exactly three digits must follow. In "12 34" the blank therefore ends the amount.
  for (const std::string_view blank : kBlanks)
    if (text.starts_with(blank) && CountDigits(text.substr(blank.size())) == 3) return blank.size();
  return 0;
}

// An amount in a text, from its first digit to its last: "1,234.50" in "(US$1,234.50)".
struct Amount {
  size_t start, size;
};
Amount FindAmount(std::string_view text, size_t from) {
  const size_t start = text.find_first_of(kDigits, from);
  if (start == text.npos) return {text.size(), 0};
  // `at` looks ahead, while `end` stays behind the last digit found. In "4.99)" the bracket is
  // passed but not included. A blank only counts directly after a digit.
  size_t at = start, end = start;
  while (at < text.size()) {
    const std::string_view rest = text.substr(at);
    if (const size_t digits = CountDigits(rest)) at = end = at + digits;
    else if (IsOneOf(kMarks, rest[0])) ++at;
    else if (const size_t blank = end == at ? BlankBetweenThousands(rest) : 0) at += blank;
    else break;
  }
  return {start, end - start};
}

// How an amount is formatted: "1,234.50", "1.234,50", "1 234,50".
struct NumberFormat {
  std::string thousands = ",";
  char decimal = '.';
};

// The last separator is the decimal point, unless it occurs twice or three digits follow, as in "69.000". Only a few
// currencies have three decimals.
NumberFormat FormatOf(std::string_view amount, std::string_view price) {
  constexpr std::string_view kThreeDecimals[] = {"KWD", "BHD", "OMR", "JOD", "TND", "LYD"};
  const bool three =
      std::ranges::any_of(kThreeDecimals, [&](std::string_view code) { return price.find(code) != price.npos; });
  const size_t last = amount.find_last_of(",.");
  const size_t first = amount.find_first_not_of(kDigits);
  // The difference of 4 is the separator plus three digits: "69.000" has size 6 and its point at
  // 2, so the point separates thousands. In a price with "KWD" it would be the decimal point.
  const bool hasDecimals = last != amount.npos && amount.find(amount[last]) == last && (amount.size() - last != 4 || three);
  NumberFormat format;
  // If the last separator marks thousands, the decimal character must be the other one: "69.000"
  // gets ','.
  if (last != amount.npos) format.decimal = hasDecimals == (amount[last] == ',') ? ',' : '.';
  if (format.decimal == ',') format.thousands = ".";
  // In "4.99" the first separator is also the decimal point, so the default for thousands remains.
  // Otherwise everything up to the next digit is taken, which keeps a blank of several bytes
  // whole.
  if (first != amount.npos && (!hasDecimals || first < last))
    format.thousands = amount.substr(first, amount.find_first_of(kDigits, first) - first);
  // Amounts grouped by a blank, as in "1 290", get a decimal comma; those grouped by an apostrophe
  // keep the point.
  if (last == amount.npos && first != amount.npos && amount[first] != '\'') format.decimal = ',';
  return format;
}

double ReadAmount(std::string_view amount, const NumberFormat& format) {
  std::string plain;
  for (const char c : amount)
    if (IsOneOf(kDigits, c)) plain += c;
    else if (c == format.decimal) plain += '.';
  return ToNumber(plain);
}

std::string WriteAmount(double amount, const NumberFormat& format) {
  const std::string text = ToText(amount);
  const size_t point = std::min(text.find('.'), text.size());
  std::string written;
  for (size_t i = 0; i < point; ++i) {
    // With "1234.5", `point` is 4, so the separator comes before index 1, where three digits are
    // left.
    if (i && (point - i) % 3 == 0) written += format.thousands;
    written += text[i];
  }
  return point < text.size() ? written + format.decimal + text.substr(point + 1) : written;
}

// Rounds up to hundredths, but ignores errors of floating-point numbers: 1.1 * 100 is slightly more than 110.
double RoundUp(double amount) {
  const double hundredths = amount * 100, nearest = std::round(hundredths);
  // For example, 6.2375 gives 623.75 hundredths, which become 624 and then 6.24.
  return (std::abs(hundredths - nearest) < 1e-6 ? nearest : std::ceil(hundredths)) / 100;
}

std::string ScalePrice(std::string_view price, double factor) {
  const Amount first = FindAmount(price, 0);
  if (!first.size) return "";
  const std::string_view found = price.substr(first.start, first.size);
  const NumberFormat format = FormatOf(found, price);
  const std::string amount = WriteAmount(RoundUp(ReadAmount(found, format) * factor), format);

  std::string result;
  size_t end = 0;
  // Each further amount in the text is replaced by the result for the first one, not scaled by
  // itself.
  for (Amount next = first; next.size; next = FindAmount(price, end)) {
    result.append(price.substr(end, next.start - end)).append(amount);
    end = next.start + next.size;
  }
  return result.append(price.substr(end));
}

// Excludes 10000, which would make Util_GetOriginalPrice divide by zero, and 0, which would make a
// discounted price 0. The callers then use the factor 1.
bool Applies(double discount) { return discount > 0 && discount < kWhole; }
}  // namespace

std::string Util_GetPersianHillaPayPrice(std::string_view productID) {
  const auto price = m_HillaPayPriceTab.find(productID);
  return price == m_HillaPayPriceTab.end() ? "" : price->second;
}

// A pack without an ID gets two empty texts. Otherwise `disprice` and `reference` are fallbacks,
// which remain if no better text is found.
PackPrice Util_GetPriceStr(const protocol::IAPPackageInfo& pack, std::string_view reference) {
  if (!pack.id()) return {};
  PackPrice price{pack.disprice(), std::string(reference)};
  const bool hillaPay = Util_IsPesianGoogleVersion();
  if (std::string text = Util_GetPriceStrByProductID(pack.productid()); !text.empty()) price.price = text;
  if (pack.discountprice() == kFree) {
    price.reference = GetGameTextChar("LC_OTHER_Simulator_free4");
  } else if (!hillaPay || !Util_GetPersianHillaPayPrice(pack.disstringprice()).empty()) {
    // In the Persian Google edition, the condition above has to ask the table first, because the
    // text for an unknown product would still contain the unit.
    if (std::string text = Util_GetPriceStrByProductID(pack.disstringprice()); !text.empty()) price.reference = text;
  }
  return price;
}

std::string Util_GetPriceStrByProductID(std::string_view productID) {
  return Util_IsPesianGoogleVersion() ? Rials(productID) : StorePrice(std::string(productID));
}

std::string Util_GetOriginalPrice(std::string_view price, double discount) {
  // With a discount of 2000, the price is 80% of the original, so it is multiplied by 10000 / 8000
  // = 1.25: 4.99 becomes 6.24.
  return ScalePrice(price, Applies(discount) ? kWhole / (kWhole - discount) : 1);
}
std::string Util_GetDiscountPrice(std::string_view price, double discount) {
  return ScalePrice(price, Applies(discount) ? discount / kWhole : 1);
}
