#pragma once
#include <string>
#include <string_view>

// The game is published in several stores from one code; the channel ID of the build tells them apart.
bool Util_IsGooglePlay();
bool Util_IsAppStore();
bool Util_IsPesiaVersion();
bool Util_IsPesianGoogleVersion();
bool Util_IsXsolla();
bool Util_IsBanShuVersion();  // the edition that the regulator reviews
int Util_GetCurIAPType();  // IAP_TYPE_...
int Util_GetCurPushType();  // PUSH_TYPE_...

int Util_GetPlatform();          // Platform_IOS, Platform_ANDROID or another
std::string Util_GetNetType();  // as it was when first asked
bool Util_IsWifi();             // as it is now

bool Util_IsMineServerRunningZVZ();  // the player's own server is at war with another
bool Util_IsInCrossServerPlayMode();
std::string Util_GetRealNumericKeyName(std::string_view column);  // the column to read while the server in view is at war
