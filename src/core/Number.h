#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

// An amount for a page: every digit, in groups of three (12,345), or the first ones (12.3K).
std::string Whole(double number);
std::string Short(double number);
// The same in one: with cut the short form. A text of digits is grouped as it stands.
std::string GetFormatNumberString(double number, bool cut = true);
std::string GetFormatNumberString(std::string_view digits, bool cut = true);

// The number that a text holds, "," between its digits left out; 0 when it holds none.
double ToNumber(std::string_view text);
int ToInt(std::string_view text);          // the same, for IDs and counts
int64_t ToInteger(std::string_view text);  // an ID, which a double may not hold; 0 when the text begins with none
std::string GetNotFormatNumStr(std::string_view text);  // the text without any ","

double ZGRounding(double number, int decimals);             // half up
double GetPreciseDecimal(double number, int decimals = 0);  // as it would be written with that many decimals
int64_t GetIntPartOfNumber(double number);                  // toward zero; for whatever a server or a file says
bool Is_Equal(double one, double other);
double Percent(double part, double whole);  // for a bar: 0 to 100, 0 of nothing
double DegreesToRadians(double degrees);
double RadiansToDegrees(double radians);

template <class List, class Value>
bool TableFind(const List& list, const Value& value) {
  return std::find(std::begin(list), std::end(list), value) != std::end(list);
}
