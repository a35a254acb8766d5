#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// The device platform: payment, social logins, support desk, analytics. Commands are JSON objects with a "cmd".
// sendJsonCmdToPlatForm also logs the command without its secrets, except for the long price queries.
void sendJsonCmdToPlatForm(const std::string& json);
std::string getJsonInfoFromPlatForm();  // facts about the device, as a JSON object
void openURL(const std::string& address);
void EndApplication();  // ends the program after this frame

// These functions simulate the device. The host, the practice server, the terminal and tests call them.
void Platform_SetFact(std::string_view key, std::string_view value);
void Platform_Answer(const std::string& json);           // sends a command to the game in the next frame
const std::vector<std::string>& SentPlatformCommands();  // at most the last 1,000
std::vector<std::string> Platform_TakeCommands();        // the commands since the last call
const std::vector<std::string>& OpenedAddresses();
void Platform_Poll();
bool HasApplicationEnded();

}  // namespace zgame
