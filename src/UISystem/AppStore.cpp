/*
 * Opens the store page that belongs to the player's channel, or the forum, and asks the player to
 * update. Both update offers go through OfferUpdate, whose button leads to Util_OpenStoreUrl. The
 * offer for unknown items is limited by the time in lastOffer.
 */
#include "UISystem/AppStore.h"

#include <limits>

#include "UISystem/MessageBox.h"
#include "core/Channel.h"
#include "core/PortalSettings.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "host/Kept.h"
#include "host/Platform.h"

namespace {
constexpr int64_t kSecondsBetweenOffers = 300;

// Half of the minimum lies far enough in the past for a first offer, and `now - *lastOffer` can't
// overflow.
Kept<int64_t> lastOffer(std::numeric_limits<int64_t>::min() / 2);

const char* StoreAddress(int channel) {
  switch (channel) {
    case kGooglePlay:
    case kXsolla: return kGooglePlayListing;
    case kAppStore: return "https://appstore.example/game";
    case kAmazon: return "https://amazon.example/game";
    case kGooglePlaySecond: return "https://store.example/game2";
    case kCafeBazaar: return "https://bazaar.example/game";
    case kMyket: return "https://myket.example/game";
    default: return nullptr;
  }
}

void OfferUpdate(const char* textKey) {
  MessageBox_Ask(GetGameTextChar(textKey), "LC_ALERT_NEED_NEW_CLIENT_VERSION", "LC_ALERT_Update_button", Util_OpenStoreUrl);
}
}  // namespace

void Util_OpenStoreUrl() {
  if (const char* address = StoreAddress(gamestate_getChannelID())) zgame::openURL(address);
}
void Util_OpenFBForumUrl() { zgame::openURL("https://community.example/game"); }

void Util_NewVersionCommonOn() { OfferUpdate("LC_COMMON_NEW_VERSION"); }

void Util_ItemIDNotFoundAndGoToStore() {
  const int64_t now = zgame::DeviceTime() / 1000;
  // An offer at second 1000 blocks others up to 1299. If the device clock was set back, `now` is
  // smaller than the last offer, and the first condition lets the offer through.
  if (now >= *lastOffer && now - *lastOffer < kSecondsBetweenOffers) return;
  lastOffer = now;
  OfferUpdate("LC_COMMON_DOWNLOAD_FILE_TOO_MANY");
}
