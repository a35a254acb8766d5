#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Text.h"

namespace zgame {
class Cjson;
}

// Commands to the device platform are JSON objects with a "cmd". This sends one whose other fields are texts:
//   SendPlatformCommand("trackevent", {{"eventName", event}});
void SendPlatformCommand(std::string_view command, const std::vector<std::pair<std::string, TextValue>>& fields = {});

// Commands from the platform, by their "cmd". A module says in its MODULE which ones it takes:
//   OnPlatformCommand("skuDetails", MaiMenuBar_IAPListPrice);
void OnPlatformCommand(std::string_view command, void (*take)(const zgame::Cjson& command));

// What the device tells of itself and of the platform's account; empty when it tells nothing.
zgame::Cjson PlatformFacts();
