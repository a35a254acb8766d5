#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Reports the player and the device to the device platform (for analytics and attribution services) and to the portal.
void Util_InitTA();  // starts the analytics service, once

void Util_SendAccount(int64_t userId);  // reports the user who has logged in
void Util_SendUserInfo();               // reports the role after each login, except after a quick reconnect
void Util_MainLevelUpdate();            // reports the new level of the senate
std::string Util_GetServerNameSendToPlatForm(int serverId);  // returns the name of a server in these reports

// Reports the device to the portal, after its responses to "checkversion" and "auth".
void Util_SendInfoToServer(int serverId, int64_t userId, std::string_view operation);
