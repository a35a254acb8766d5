#pragma once
#include <functional>
#include <string>

#include "host/Held.h"

namespace protocol {
class SimpleAlliance;
class UserInfo;
}  // namespace protocol

// The player's own data, as received at the login and with later updates.

void SetUsetInfo(Held<protocol::UserInfo> info, bool login = false);
Held<protocol::UserInfo> GetMyInfo();
// Changes single values, also in the cache of all players that pages show.
void ChangeMyInfo(const std::function<void(protocol::UserInfo&)>& change);
extern Held<protocol::SimpleAlliance> g_SimpleAllianceInfo;  // its ID is 0 if the player has no alliance

extern bool g_UrlOntheWay;  // true while an external page waits for the player's new picture
// The address of the player's picture. In the second variable, "|" and a time stamp follow.
extern std::string g_FBiconurl, g_FBiconurlWithTS;

// The size of the world map in tiles.
extern int g_WildMapWidth, g_WildMapHeight;
void Login_SetMapSizeByNetData(bool big);
bool Check_IsUsingSmallMap();
void Login_InitMapConfig();
