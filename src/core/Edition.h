#pragma once
#include <string>

// The game is published in several stores from one code; the channel ID of the build tells them apart.
bool Util_IsGooglePlay();
bool Util_IsAppStore();
bool Util_IsPesiaVersion();
bool Util_IsPesianGoogleVersion();
bool Util_IsXsolla();
bool Util_IsBanShuVersion();  // the edition that the regulator reviews
int Util_GetCurIAPType();     // IAP_TYPE_...
int Util_GetCurPushType();    // PUSH_TYPE_...

int Util_GetPlatform();         // Platform_IOS, Platform_ANDROID or another
std::string Util_GetNetType();  // as it was when first asked
bool Util_IsWifi();             // as it is now
