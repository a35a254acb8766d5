#pragma once

// The app store for which this build is made.
enum Channel : int {
  kGooglePlay = 100,
  kAppStore = 102,
  kAmazon = 103,
  kGooglePlaySecond = 104,
  kCafeBazaar = 105,
  kPersianGooglePlay = 108,  // payment through HillaPay
  kHuawei = 109,
  kMyket = 110,
  kXsolla = 111,
};

int gamestate_getChannelID();
