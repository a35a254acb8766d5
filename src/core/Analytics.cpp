/*
 * Turns events into named platform commands with text keys. An event with one parameter takes the
 * same path as one with several, so both arrive in the same format.
 */
#include "core/Analytics.h"

#include "core/PlatformCommand.h"

void Util_TrackEvent(std::string_view event) { SendPlatformCommand("trackevent", {{"eventName", event}}); }

void Util_TrackEventAndParam(std::string_view event, std::string_view name, const TextValue& value) {
  Util_TrackEventAndParams(event, {{std::string(name), value}});
}

void Util_TrackEventAndParams(std::string_view event, const std::vector<std::pair<std::string, TextValue>>& parameters) {
  std::vector<std::pair<std::string, TextValue>> fields = {{"eventName", event}};
  // Parameters are numbered from 1 in their given order: ("level", 5) as the first becomes
  // eventParamsKey1 = "level" and eventParamsValue1 = 5. An empty list still sends the event name.
  for (size_t i = 0; i < parameters.size(); ++i) {
    const std::string number = std::to_string(i + 1);
    fields.emplace_back("eventParamsKey" + number, parameters[i].first);
    fields.emplace_back("eventParamsValue" + number, parameters[i].second);
  }
  SendPlatformCommand("trackeventandparams", fields);
}

void Util_TrackEnterScene(std::string_view scene) { SendPlatformCommand("trackEnterScene", {{"sceneName", scene}}); }

void Util_MissionOnBegin(std::string_view mission) { SendPlatformCommand("MissionOnBegin", {{"missionId", mission}}); }
void Util_MissionOnCompleted(std::string_view mission) {
  SendPlatformCommand("MissionOnCompleted", {{"missionId", mission}});
}
