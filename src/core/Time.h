#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

// Points in time are server time in milliseconds. The GetFormat functions and GetReaminSecondsTo24 take seconds.
int64_t GetCurrServerTime();
double GetSecondsLeft(int64_t endTime);          // 0 if `endTime` has passed
std::string GetTimeLeftString(int64_t endTime);  // a countdown until `endTime`: 1d 03:46:40
// "5 min ago", also in hours or days; `mostDays` 0: no limit
std::string Util_GetTimeAgoStr(int64_t moment, int mostDays = 0);

std::string GetFormatTimeString(double seconds, bool noSeconds = false);  // 03:25:45, or 1d 03:46:40 from one day on

// Formats a date. A pattern of one character separates year, month and day: 26/12/20 18:45. In a longer pattern, the letters
// Y y m d H M S are replaced as in strftime.
std::string GetFormatTimeYMDHMString(double seconds, std::string_view pattern, bool local = true);

// Returns `seconds` without decimals and the next midnight in UTC: auto [now, midnight] = GetReaminSecondsTo24(seconds);
std::pair<int64_t, int64_t> GetReaminSecondsTo24(double seconds);

int GetTimeZone(bool daylightSaving = false);  // the device's UTC offset in hours, by default without daylight saving time
int64_t GetUserFreeTime();                     // in ms; a construction with less time left can be finished for free
