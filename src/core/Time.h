#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

// Moments are server time in milliseconds; the formats take seconds.
int64_t GetCurrServerTime();
double GetSecondsLeft(int64_t endTime);                            // until that moment of server time; 0 once it has passed
std::string GetTimeLeftString(int64_t endTime);                    // the same as a countdown: 1d 03:46:40
std::string Util_GetTimeAgoStr(int64_t moment, int mostDays = 0);  // "5 min ago", hours, days

std::string GetFormatTimeString(double seconds, bool noSeconds = false);  // 03:25:45, from a day on 1d 03:46:40

// A date. A pattern of one character separates year, month and day: 26/12/20 18:45. A longer one has its letters
// replaced: Y y m d H M S.
std::string GetFormatTimeYMDHMString(double seconds, std::string_view pattern, bool local = true);

// The moment and the next midnight, UTC: auto [now, midnight] = GetReaminSecondsTo24(seconds);
std::pair<int64_t, int64_t> GetReaminSecondsTo24(double seconds);

int GetTimeZone(bool daylightSaving = false);  // the device's offset from UTC in hours
int64_t GetUserFreeTime();                     // milliseconds; a build with less than that left is finished free
