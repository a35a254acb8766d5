#pragma once
#include <string>

// An edition is the build of the game for one app store. The channel ID tells which one this is (see core/Channel.h).
bool Util_IsGooglePlay();
bool Util_IsAppStore();
bool Util_IsPesiaVersion();
bool Util_IsPesianGoogleVersion();
bool Util_IsXsolla();
bool Util_IsBanShuVersion();  // true: the edition for the review by the regulator
int Util_GetCurIAPType();     // IAP_TYPE_...
int Util_GetCurPushType();    // PUSH_TYPE_...

int Util_GetPlatform();         // Platform_IOS, Platform_ANDROID or another
std::string Util_GetNetType();  // the network type at the first call
bool Util_IsWifi();             // returns whether the device uses Wi-Fi now
