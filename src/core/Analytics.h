#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Text.h"

// Reports what the player does to the analytics service, through the device platform. There are no responses.
void Util_TrackEvent(std::string_view event);
void Util_TrackEventAndParam(std::string_view event, std::string_view name, const TextValue& value);
void Util_TrackEventAndParams(std::string_view event, const std::vector<std::pair<std::string, TextValue>>& parameters);
void Util_TrackEnterScene(std::string_view scene);

// Parts of the tutorial
void Util_MissionOnBegin(std::string_view mission);
void Util_MissionOnCompleted(std::string_view mission);
