#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Between the logo and the base loading: asks the portal whether this client may start and what there is to announce,
// then has the host fetch the game's resources.

int gamestate_getVersionCode();
bool gamestate_checkVersionCodeIsCorrect();                     // the portal still accepts this client
int gamestate_getServerLangInt(std::string_view languageCode);  // as the portal numbers languages; 1 is English

void gamestate_StopCreateHttpTimeOut();  // the portal's answer may take its time

// The emergency announcement, which the logo state fetches.
void gamestate_SetAnnouceStr(std::string text);
void gamestate_SetAnnouceTranslateStr(std::string text);
void gamestate_showSpecialAnnouncementPage();

// "12/24 18:00 (GMT+1)", in the device's zone.
std::string gamestate_formatGMTTimeStr(int64_t milliseconds);
// Fills "[p1]" with the time from start to end, both in seconds; without both of them the text stays as it is.
std::string gamestate_changeTimeStr(std::string_view text, int64_t start, int64_t end);
