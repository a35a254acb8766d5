/*
 * Derives the store, the payment type and the push type from the channel ID, which is read again
 * at each call. The platform and the regulator's edition come from CZGUtils instead, and the
 * network type from PlatformFacts. The one value remembered here is the first network type.
 */
#include "core/Edition.h"

#include <optional>

#include "Enum/Edition.h"
#include "core/Channel.h"
#include "core/PlatformCommand.h"
#include "host/Cjson.h"
#include "host/Kept.h"
#include "host/ZGUtils.h"

namespace {
Kept<std::optional<std::string>> firstNetType;
}  // namespace

bool Util_IsGooglePlay() {
  const int channel = gamestate_getChannelID();
  return channel == kGooglePlay || channel == kGooglePlaySecond;
}
bool Util_IsAppStore() { return gamestate_getChannelID() == kAppStore; }
bool Util_IsPesiaVersion() {
  const int channel = gamestate_getChannelID();
  return channel == kCafeBazaar || channel == kPersianGooglePlay || channel == kMyket;
}
bool Util_IsPesianGoogleVersion() { return gamestate_getChannelID() == kPersianGooglePlay; }
bool Util_IsXsolla() { return gamestate_getChannelID() == kXsolla; }
bool Util_IsBanShuVersion() { return zgame::CZGUtils::IsBanShuVersion(); }

// The two Google Play channels pay differently: the second has its own type, while the first has
// no case and takes the default, as does a channel that isn't listed.
int Util_GetCurIAPType() {
  switch (gamestate_getChannelID()) {
    case kGooglePlaySecond: return IAP_TYPE_GPLAY_KT;
    case kAppStore: return IAP_TYPE_IOS;
    case kAmazon: return IAP_TYPE_AWS;
    case kCafeBazaar: return IAP_TYPE_PERSIA;
    case kPersianGooglePlay: return IAP_HILLAPAY;
    case kHuawei: return IAP_TYPE_TOVARNE_HUAWEI;
    case kMyket: return IAP_TYPE_MYKET;
    case kXsolla: return IAP_TYPE_XSOLLA;
    default: return IAP_TYPE_GPLAY;
  }
}
int Util_GetCurPushType() { return Util_IsAppStore() ? PUSH_TYPE_APNS : PUSH_TYPE_FCM; }

int Util_GetPlatform() { return zgame::CZGUtils::GetPlatform(); }

std::string Util_GetNetType() {
  // The first answer is kept even if it is "unknown", so a later change of network doesn't alter
  // it. Util_IsWifi asks for the facts each time and can therefore disagree with this value.
  if (!*firstNetType) {
    const zgame::Cjson facts = PlatformFacts();
    firstNetType = facts ? facts.GetValueStr("nettype") : "unknown";
  }
  return **firstNetType;
}
bool Util_IsWifi() { return PlatformFacts().GetValueStr("nettype") == "2"; }
