#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// The device platform: store, social logins, support desk, analytics. Commands are JSON objects with a "cmd".
// This writes the log line of the command too, without its secrets.
void sendJsonCmdToPlatForm(const std::string& json);
std::string getJsonInfoFromPlatForm();  // the device facts, a JSON object; "" when the device gives none
void openURL(const std::string& address);
void EndApplication();  // after this frame

// The device's side, played by tests and by the terminal.
void Platform_SetFact(std::string_view key, std::string_view value);
void Platform_Answer(const std::string& json);           // reaches Gamelogic_dealCmdInMainThread before the next frame
const std::vector<std::string>& SentPlatformCommands();  // the last ones
std::vector<std::string> Platform_TakeCommands();        // each once: those since they were last taken
const std::vector<std::string>& OpenedAddresses();
void Platform_Poll();
bool HasApplicationEnded();

}  // namespace zgame
