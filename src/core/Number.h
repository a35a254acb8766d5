#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

// Converts numbers from and to text, and rounds them.

// Formats an amount for a page. Whole rounds down and shows all digits in groups of three (12,345), Short only the first
// digits (12.3K).
std::string Whole(double number);
std::string Short(double number);
// Returns Short(number) or, if `cut` is false, Whole(number). A text of digits keeps its decimals if `cut` is false.
std::string GetFormatNumberString(double number, bool cut = true);
std::string GetFormatNumberString(std::string_view digits, bool cut = true);

// Returns the number in a text such as "12,345" or " -2.5 ", or 0 if the text isn't a number.
double ToNumber(std::string_view text);
int ToInt(std::string_view text);                       // like ToNumber, for IDs and counts; cuts off decimals
int64_t ToInteger(std::string_view text);               // for 64-bit IDs; 0 if there is no number at the start
std::string GetNotFormatNumStr(std::string_view text);  // removes all commas

double ZGRounding(double number, int decimals);             // rounds halves up: 1.25 to 1.3, -2.5 to -2
double GetPreciseDecimal(double number, int decimals = 0);  // rounds like printf
int64_t GetIntPartOfNumber(double number);                  // rounds toward zero; accepts any value, also NaN and infinity
bool Is_Equal(double one, double other);
double Percent(double part, double whole);  // for progress bars: 0 to 100; 0 if `whole` is 0
double DegreesToRadians(double degrees);
double RadiansToDegrees(double radians);

template <class List, class Value>
bool TableFind(const List& list, const Value& value) {
  return std::find(std::begin(list), std::end(list), value) != std::end(list);
}
