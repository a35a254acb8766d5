/*
 * Turns amounts into text for pages, parses them back and rounds them. Whole and Short build the
 * two display forms, and both GetFormatNumberString functions choose between them. ToNumber is the
 * tolerant parser behind ToInt and GetPreciseDecimal, while ToInteger reads integers without the
 * detour through a double.
 */
#include "core/Number.h"

#include <charconv>

#include "core/Text.h"

namespace {
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

std::string Fixed(double number, int decimals) {
  char text[512];  // the largest double has 309 digits, and at most 100 decimals follow
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed, std::min(decimals, 100)).ptr};
}

// Inserts commas between groups of three digits, but not after the decimal point: "12345.5" becomes "12,345.5".
std::string GroupDigits(std::string text) {
  const size_t begin = text.starts_with('-') ? 1 : 0;
  size_t end = begin;
  while (end < text.size() && IsDigit(text[end])) ++end;
  // Works from the right, so that earlier positions stay valid: "1234567" becomes "1234,567", then
  // "1,234,567".
  for (; end > begin + 3; end -= 3) text.insert(end - 3, ",");
  return text;
}
}  // namespace

// Adding 0.0 turns a negative zero into a plain one, which would otherwise show as "-0".
std::string Whole(double number) { return GroupDigits(Fixed(std::floor(number) + 0.0, 0)); }

// Returns 999, 1.2K, 35K or 7.5M. Cuts off the other digits instead of rounding, so that no player sees more than they have.
std::string Short(double number) {
  const double size = std::abs(number);
  if (size < 1000) return ToText(std::trunc(number));
  const bool millions = size >= 1000000;
  // Keeps one decimal by cutting at tenths of the unit: 12345 / 100 is 123.45, cut to 123, and /
  // 10 gives 12.3K.
  return ToText(std::trunc(number / (millions ? 100000 : 100)) / 10) + (millions ? "M" : "K");
}

std::string GetFormatNumberString(double number, bool cut) { return cut ? Short(number) : Whole(number); }

std::string GetFormatNumberString(std::string_view digits, bool cut) {
  // An empty text stays empty instead of becoming "0".
  if (cut) return digits.empty() ? "" : Short(ToNumber(digits));
  return GroupDigits(std::string(digits));
}

double ToNumber(std::string_view text) {
  double plain = 0;
  const auto [last, problem] = std::from_chars(text.data(), text.data() + text.size(), plain);
  // Plain numbers finish here without a copy. from_chars also accepts "inf" and "nan", hence the
  // check for a finite value.
  if (problem == std::errc() && last == text.data() + text.size() && std::isfinite(plain)) return plain;
  std::string digits = GetNotFormatNumStr(text);
  const char* blanks = " \t\n\r\v\f";
  const size_t first = digits.find_first_not_of(blanks);
  if (first == std::string::npos) return 0;
  digits = digits.substr(first, digits.find_last_not_of(blanks) - first + 1);
  // from_chars rejects a leading plus, so one is dropped. "+-5" keeps its plus and therefore reads
  // as 0.
  if (digits[0] == '+' && digits.size() > 1 && digits[1] != '-') digits.erase(0, 1);

  const char* end = digits.data() + digits.size();
  double number = 0;
  const auto [rest, error] = std::from_chars(digits.data(), end, number);
  // The whole text must be a number: "12abc" gives 0, not 12.
  if (error != std::errc() || rest != end || !std::isfinite(number)) return 0;
  return number;
}

int ToInt(std::string_view text) { return static_cast<int>(GetIntPartOfNumber(ToNumber(text))); }

// A double is exact only up to 2^53, so larger IDs would change in ToNumber. This stops at the
// first character that isn't a digit: "12abc" gives 12 and "1,234" gives 1. A number too large for
// 64 bits gives 0.
int64_t ToInteger(std::string_view text) {
  int64_t number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

std::string GetNotFormatNumStr(std::string_view text) {
  std::string digits(text);
  std::erase(digits, ',');
  return digits;
}

double ZGRounding(double number, int decimals) {
  const double scale = std::pow(10, decimals);
  const double scaled = number * scale;
  const double below = std::floor(scaled);
  // For -2.5 and no decimals, floor gives -3 and the distance is 0.5, so ceil returns -2.
  return (scaled - below >= 0.5 ? std::ceil(scaled) : below) / scale;
}

double GetPreciseDecimal(double number, int decimals) { return ToNumber(Fixed(number, std::max(decimals, 0))); }

int64_t GetIntPartOfNumber(double number) {
  constexpr double kMost = 9.2e18;  // just below the limit of an int64_t
  // Casting a double outside the range of the integer is undefined, so it is clamped first.
  // Clamping doesn't remove NaN, which needs its own case.
  return std::isnan(number) ? 0 : static_cast<int64_t>(std::clamp(number, -kMost, kMost));
}

bool Is_Equal(double one, double other) { return std::abs(one - other) < 0.0001; }
// A `whole` of zero or less gives 0, which also avoids the division.
double Percent(double part, double whole) { return whole > 0 ? std::clamp(part / whole * 100, 0.0, 100.0) : 0; }
double DegreesToRadians(double degrees) { return degrees * 0.01745329252; }
double RadiansToDegrees(double radians) { return radians * 57.29577951; }
