#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Text.h"

namespace zgame {
class Cjson;
}

// Sends a command to the device platform: a JSON object with the field "cmd" and other fields, which are texts:
//   SendPlatformCommand("trackevent", {{"eventName", event}});
void SendPlatformCommand(std::string_view command, const std::vector<std::pair<std::string, TextValue>>& fields = {});

// Registers the handler for a command from the device platform, by its "cmd". Call it in the MODULE:
//   OnPlatformCommand("skuDetails", MaiMenuBar_IAPListPrice);
void OnPlatformCommand(std::string_view command, void (*take)(const zgame::Cjson& command));

// Returns what the device platform knows about the device and the player's account on it. Null if there is no information.
zgame::Cjson PlatformFacts();
