/*
 * Turns server times into countdowns, "time ago" texts and dates. What compares a point in time
 * with GetCurrServerTime works in milliseconds and goes over to seconds before it formats. Dates
 * take two steps: DateOf splits seconds into calendar fields, and Date prints those fields with a
 * strftime pattern.
 */
#include "core/Time.h"

#include <ctime>

#include "Enum/AccountKey.h"
#include "core/Host.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/Clock.h"

namespace {
constexpr int64_t BASE_FREE_TIME = 300000;

std::tm DateOf(double seconds, bool local) {
  // Rounds towards the past also before 1970: -0.5 becomes -1, where the cast alone would give 0.
  const std::time_t moment = static_cast<std::time_t>(std::floor(seconds));
  std::tm date{};
  local ? localtime_r(&moment, &date) : gmtime_r(&moment, &date);
  return date;
}

std::string Date(const std::tm& date, const char* pattern) {
  char text[32];
  // strftime returns the length it wrote, or 0 if the result doesn't fit in `text`; the string is
  // then empty.
  return {text, std::strftime(text, sizeof text, pattern, &date)};
}
}  // namespace

int64_t GetCurrServerTime() { return zgame::ServerTime(); }

double GetSecondsLeft(int64_t endTime) { return std::max<int64_t>(endTime - GetCurrServerTime(), 0) / 1000.0; }

std::string GetTimeLeftString(int64_t endTime) { return GetFormatTimeString(GetSecondsLeft(endTime)); }

std::string Util_GetTimeAgoStr(int64_t moment, int mostDays) {
  // The lower limit of 60 s makes a moment that has just passed, or is still to come, count as 1
  // minute.
  const int64_t seconds = std::max<int64_t>((GetCurrServerTime() - moment) / 1000, 60);
  const auto text = [](const char* key, int64_t count) { return GameTextStringReplace(GetGameTextChar(key), count, 1); };
  if (seconds < 3600) return text("LC_ALLIANCE_alliance_comments4", seconds / 60);
  if (seconds < 86400) return text("LC_ALLIANCE_alliance_comments6", seconds / 3600);
  const int64_t days = seconds / 86400;
  // With `mostDays` 7, a moment 10 days ago is shown as 7 days. Minutes and hours have no such
  // limit.
  return text("LC_ALLIANCE_alliance_comments8", mostDays > 0 ? std::min<int64_t>(days, mostDays) : days);
}

std::string GetFormatTimeString(double seconds, bool noSeconds) {
  // The upper limit keeps the cast within int64_t and the text within its 48 characters.
  const int64_t left = static_cast<int64_t>(std::clamp(seconds, 0.0, 1e15));  // a countdown stops at 0
  const int64_t days = left / 86400;
  char text[48];
  int length = days > 0 ? std::snprintf(text, sizeof text, "%lldd ", static_cast<long long>(days)) : 0;
  // Hours wrap at 24 because the days are already printed: 100000 s are 27 hours, shown as 1d and
  // 03.
  length += std::snprintf(text + length, sizeof text - length, "%02d:%02d", int(left / 3600 % 24), int(left / 60 % 60));
  if (!noSeconds) std::snprintf(text + length, sizeof text - length, ":%02d", int(left % 60));
  return text;
}

std::string GetFormatTimeYMDHMString(double seconds, std::string_view pattern, bool local) {
  const std::tm date = DateOf(seconds, local);
  // An empty pattern also ends up here and joins year, month and day without a separator.
  if (pattern.size() <= 1) {
    const std::string separator(pattern);
    return Date(date, "%y") + separator + Date(date, "%m") + separator + Date(date, "%d") + Date(date, " %H:%M");
  }
  std::string text;
  for (const char letter : pattern) {
    const bool replaced = std::string_view("YymdHMS").find(letter) != std::string_view::npos;
    // Other characters are copied as they are, so "Y-m-d" gives 2026-12-20 and a percent sign has
    // no effect.
    text += replaced ? Date(date, std::string{'%', letter}.c_str()) : std::string{letter};
  }
  return text;
}

std::pair<int64_t, int64_t> GetReaminSecondsTo24(double seconds) {
  const int64_t now = static_cast<int64_t>(std::floor(seconds));
  // Exactly at midnight, this is the midnight after it: 86400 gives 172800, and so does 100000.
  return {now, (now / 86400 + 1) * 86400};
}

int GetTimeZone(bool daylightSaving) {
  const std::tm date = DateOf(GetCurrServerTime() / 1000.0, true);
  // In summer, tm_gmtoff includes the hour of daylight saving time: 7200 s become 3600, so the
  // result is 1 instead of 2.
  const long summer = date.tm_isdst > 0 && !daylightSaving ? 3600 : 0;
  // The division drops part of an hour: an offset of 19800 s gives 5.
  return static_cast<int>((date.tm_gmtoff - summer) / 3600);
}

int64_t GetUserFreeTime() {
  const int64_t fromServer = GetAccountData().GetInt64Param(Account::MaxFreeTime);
  // A missing or negative value would leave nothing free, so the default of 300000 ms, five
  // minutes, applies.
  return fromServer > 0 ? fromServer : BASE_FREE_TIME;
}
