/*
 * Turns a portrait number into the name of an image file, and asks the device platform for
 * portrait addresses in social networks. The network functions only send a command and return
 * nothing, so a caller can't expect the address from the call itself.
 */
#include "core/Portrait.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/PlatformCommand.h"
#include "core/Text.h"
#include "host/AccountData.h"

namespace {
constexpr int kFirstHeroIcon = 1000;  // the portrait of hero 5 has the number 1005
}  // namespace

std::string Util_GetIconImageFile(int iconId) {
  if (iconId >= kFirstHeroIcon) {
    const zgame::DataRow hero = GetGameData(DataFileHeroBase, iconId - kFirstHeroIcon);
    if (hero) return hero.GetChar("Head_Icon");
  }
  // A hero number without a table row ends here too: if hero 5 is missing, 1005 gets the default
  // image, while 7 gives "ui_icon_head7.png".
  if (iconId <= 0 || iconId >= kFirstHeroIcon) return "ui_icon_head.png";
  return "ui_icon_head" + std::to_string(iconId) + ".png";
}

std::string Util_GetMyIconImageFile() { return Util_GetIconImageFile(GetAccountData().GetIntParam(Account::Icon)); }

void Facebook_GetIconUrl(std::string_view userId) { SendPlatformCommand("fbPictureApi", {{"userID", userId}}); }
void GooglePlus_GetIconUrl() { SendPlatformCommand("gpPictureApi"); }
void Twitter_GetIconUrl() { SendPlatformCommand("twitterPictureApi"); }
