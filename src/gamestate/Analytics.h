#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Text.h"

// Reports to the device platform, which hands them to the analytics and attribution services. None is answered.
void Util_TrackEvent(std::string_view event);
void Util_TrackEventAndParam(std::string_view event, std::string_view name, const TextValue& value);
void Util_TrackEventAndParams(std::string_view event, const std::vector<std::pair<std::string, TextValue>>& parameters);
void Util_TrackEnterScene(std::string_view scene);
void Util_InitTA();  // starts the analytics service, once

void Util_SendAccount(int64_t userId);                       // who has logged in
void Util_SendUserInfo();                                    // his role, after a full login
void Util_MainLevelUpdate();                                 // his senate has a new level
std::string Util_GetServerNameSendToPlatForm(int serverId);  // as these reports call a server

// Stretches of the tutorial
void Util_MissionOnBegin(std::string_view mission);
void Util_MissionOnCompleted(std::string_view mission);

// Tells the portal of the device: after the "checkversion" and after the "auth".
void Util_SendInfoToServer(int serverId, int64_t userId, std::string_view operation);
