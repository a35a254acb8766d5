#include "core/Time.h"

#include <ctime>

#include "host/Clock.h"

TEST(Time, CountdownsShowDaysOnlyWhenThereAreAny) {
  const std::pair<double, const char*> cases[] = {{59.9, "00:00:59"},     {3600, "01:00:00"},      {12345, "03:25:45"},
                                                  {86399, "23:59:59"},    {86400, "1d 00:00:00"}, {100000, "1d 03:46:40"},
                                                  {-5, "00:00:00"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(GetFormatTimeString(seconds), text);
  EXPECT_EQ(GetFormatTimeString(100000, true), "1d 03:46");
}

TEST(Time, DatesFollowTheirPattern) {
  const double moment = 1797792305.7;  // 20 December 2026, 18:45:05 UTC
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "/", false), "26/12/20 18:45");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "", false), "261220 18:45");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "Y-m-d-H:M:S", false), "2026-12-20-18:45:05");
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "d/m/y", false), "20/12/26");

  setenv("TZ", "PST8", 1);
  tzset();
  EXPECT_EQ(GetFormatTimeYMDHMString(moment, "m/d H:M"), "12/20 10:45");
  EXPECT_EQ(GetTimeZone(), -8);
  unsetenv("TZ");
  tzset();
}

TEST(Time, WhatIsLeft) {
  const auto [now, midnight] = GetReaminSecondsTo24(1797792305.7);
  EXPECT_EQ(midnight - now, 18895);
  zgame::SetServerTime(1000000);
  EXPECT_EQ(GetTimeLeftString(1000000 + 61500), "00:01:01");
  EXPECT_EQ(GetSecondsLeft(1), 0);
}
