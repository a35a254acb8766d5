/*
 * Checks how times are shown as countdowns, dates and ages. Dates and countdown lengths are given
 * in seconds, but server times are in milliseconds. Tests that need the current moment set the
 * server time first.
 */
#include "core/Time.h"

#include "host/Clock.h"
#include "support/Tables.h"
#include "support/TimeZone.h"

TEST(Time, CountdownsShowDaysFromOneDayOn) {
  // Fractions are cut off and negative times count as 0. The day appears from exactly 86400
  // seconds on.
  const std::pair<double, const char*> cases[] = {{59.9, "00:00:59"},  {3600, "01:00:00"},     {12345, "03:25:45"},
                                                  {86399, "23:59:59"}, {86400, "1d 00:00:00"}, {100000, "1d 03:46:40"},
                                                  {-5, "00:00:00"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(GetFormatTimeString(seconds), text);
  EXPECT_EQ(GetFormatTimeString(100000, true), "1d 03:46");
}

TEST(Time, DatesFollowTheirPattern) {
  const double moment = 1797792305.7;  // 20 December 2026, 18:45:05 UTC
  // "/" and "" only separate the parts of the standard date, while longer texts are patterns in
  // which Y has four digits and y two. The last argument false means UTC.
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "/", false), "26/12/20 18:45");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "", false), "261220 18:45");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "Y-m-d-H:M:S", false), "2026-12-20-18:45:05");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "d/m/y", false), "20/12/26");

  const TimeZone here("PST8");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "m/d H:M"), "12/20 10:45");
  EXPECT_EQ(GetTimeZone(), -8);
}

TEST(Time, ReturnsTheTimeLeft) {
  const auto [now, midnight] = GetReaminSecondsTo24(1797792305.7);
  // 18:45:05 is second 67505 of the day, and 86400 - 67505 = 18895.
  EXPECT_EQ(midnight - now, 18895);
  zgame::SetServerTime(1000000);
  // 61500 milliseconds are 61.5 seconds, shown as 61.
  EXPECT_EQ(GetTimeLeftString(1000000 + 61500), "00:01:01");
  EXPECT_EQ(GetSecondsLeft(1), 0);
}

TEST(Time, ShowsHowLongAgoAMomentWas) {
  Tables tables;
  tables.texts(
      "LC_ALLIANCE_alliance_comments4,[p1] min\nLC_ALLIANCE_alliance_comments6,[p1] h\n"
      "LC_ALLIANCE_alliance_comments8,[p1] d\n");
  constexpr int64_t kNow = 1'700'000'000'000;
  zgame::SetServerTime(kNow);
  constexpr int kDay = 86400;
  // The shortest age is one minute, even for a moment in the future. A limit of 0 days means no
  // limit, while 30 turns 40 days into 30.
  struct {
    int64_t seconds;
    int mostDays;
    const char* text;
  } const cases[] = {{30, 0, "1 min"},      {-500, 0, "1 min"},      {3599, 0, "59 min"},   {3600, 0, "1 h"},
                     {kDay - 1, 0, "23 h"}, {40 * kDay, 30, "30 d"}, {40 * kDay, 0, "40 d"}};
  for (const auto& [seconds, mostDays, text] : cases) EXPECT_EQ(Util_GetTimeAgoStr(kNow - seconds * 1000, mostDays), text);
}
