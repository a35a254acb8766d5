#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The version check, between the splash page and the loading of the base data. It asks the portal whether this client is
// still accepted, and for announcements. Then the host downloads the game's resources.

int gamestate_getVersionCode();
bool gamestate_checkVersionCodeIsCorrect();                     // returns whether the portal still accepts this client
int gamestate_getServerLangInt(std::string_view languageCode);  // returns the portal's number of a language; 1 if unknown

void gamestate_StopCreateHttpTimeOut();  // ends the timeout of the version check

// The emergency announcement on the splash page. The setters have no effect in other game states.
void gamestate_SetAnnouceStr(std::string text);
void gamestate_SetAnnouceTranslateStr(std::string text);
void gamestate_showSpecialAnnouncementPage();

// Returns a time like "12/24 18:00 (GMT+1)", in the time zone of the device. Returns "" for 0.
std::string gamestate_formatGMTTimeStr(int64_t milliseconds);
// Replaces "[p1]" with the period from `start` to `end`, both in seconds. Doesn't change the text if one of them is 0.
std::string gamestate_changeTimeStr(std::string_view text, int64_t start, int64_t end);
