/*
 * Exchanges JSON commands with the device platform. SendPlatformCommand builds and sends an
 * object, and Gamelogic_dealCmdInMainThread parses an incoming one and looks up its handler by the
 * field "cmd".
 */
#include "core/PlatformCommand.h"

#include "host/Cjson.h"
#include "host/Kept.h"
#include "host/Platform.h"
#include "host/calls.h"

namespace {
Kept<std::map<std::string, void (*)(const zgame::Cjson&), std::less<>>> commandHandlers;
}

void SendPlatformCommand(std::string_view command, const std::vector<std::pair<std::string, TextValue>>& fields) {
  zgame::Cjson json = zgame::Cjson::Create();
  json.SetValueStr("cmd", command);
  for (const auto& [key, value] : fields) json.SetValueStr(key, value.text());
  zgame::sendJsonCmdToPlatForm(json.toString());
}

// Asks the platform and parses its answer again at each call, so keep the result when reading
// several fields.
zgame::Cjson PlatformFacts() { return zgame::Cjson::Create(zgame::getJsonInfoFromPlatForm()); }

// A command has one handler, and registering it again replaces the earlier one.
void OnPlatformCommand(std::string_view command, void (*take)(const zgame::Cjson&)) {
  (*commandHandlers)[std::string(command)] = take;
}

void Gamelogic_dealCmdInMainThread(const std::string& text) {
  const zgame::Cjson command = zgame::Cjson::Create(text);
  const auto handler = commandHandlers->find(command.GetValueStr("cmd"));
  // Commands without a handler are ignored, and nothing is logged.
  if (handler != commandHandlers->end()) handler->second(command);
}
