#pragma once
#include <functional>
#include <string>

#include "host/Held.h"

namespace protocol {
class SimpleAlliance;
class UserInfo;
}  // namespace protocol

// Who the player is, as the login and every later notice tell it.

void SetUsetInfo(Held<protocol::UserInfo> info, bool login = false);
Held<protocol::UserInfo> GetMyInfo();
// When one thing of it has changed: others are to see it, too.
void ChangeMyInfo(const std::function<void(protocol::UserInfo&)>& change);
extern Held<protocol::SimpleAlliance> g_SimpleAllianceInfo;  // its ID is 0 without one

extern bool g_UrlOntheWay;                          // a new picture is expected
extern std::string g_FBiconurl, g_FBiconurlWithTS;  // the player's picture; with "|" and its time stamp

// The size of the world map in tiles.
extern int g_WildMapWidth, g_WildMapHeight;
void Login_SetMapSizeByNetData(bool big);
bool Check_IsUsingSmallMap();
void Login_InitMapConfig();
