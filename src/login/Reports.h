#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Who plays and on what: told to the device platform, for the analytics and attribution services, and to the portal.
void Util_InitTA();  // starts the analytics service, once

void Util_SendAccount(int64_t userId);                       // who has logged in
void Util_SendUserInfo();                                    // his role, after a full login
void Util_MainLevelUpdate();                                 // his senate has a new level
std::string Util_GetServerNameSendToPlatForm(int serverId);  // as these reports call a server

// Tells the portal of the device: after the "checkversion" and after the "auth".
void Util_SendInfoToServer(int serverId, int64_t userId, std::string_view operation);
