#pragma once
#include <string_view>

// The server refused because the player lacks something: dialogs that lead him to where more can be had.
void Util_DiamondNotEnough(std::string_view text = {}, int command = 0);  // the text counts together with the command
void Util_ResourceNotEnough(std::string_view textKey, int errorCode);     // an ErrorCode

bool Util_DoNormalErrorInfo(int errorCode, std::string_view textKey);  // true when the player was told
