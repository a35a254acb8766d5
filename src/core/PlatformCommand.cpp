#include "core/PlatformCommand.h"

#include "host/Cjson.h"
#include "host/Platform.h"

void SendPlatformCommand(std::string_view command, const std::vector<std::pair<std::string, TextValue>>& fields) {
  zgame::Cjson json = zgame::Cjson::Create();
  json.SetValueStr("cmd", command);
  for (const auto& [key, value] : fields) json.SetValueStr(key, value.text());
  zgame::sendJsonCmdToPlatForm(json.toString());
}

zgame::Cjson PlatformFacts() { return zgame::Cjson::Create(zgame::getJsonInfoFromPlatForm()); }
