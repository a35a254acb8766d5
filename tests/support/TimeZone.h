#pragma once
#include <cstdlib>
#include <ctime>

// The device's time zone during a test: "PST8" is 8 hours behind UTC.
struct TimeZone {
  explicit TimeZone(const char* zone) { setenv("TZ", zone, 1), tzset(); }
  ~TimeZone() { unsetenv("TZ"), tzset(); }
};
