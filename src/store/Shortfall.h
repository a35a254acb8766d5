#pragma once
#include <string_view>

// Dialogs for a player who doesn't have enough diamonds or resources. Their button opens the place to get more.
void Util_DiamondNotEnough(std::string_view text = {}, int command = 0);  // the text is ignored if `command` is 0
void Util_ResourceNotEnough(std::string_view textKey, int errorCode);     // an ErrorCode

bool Util_DoNormalErrorInfo(int errorCode, std::string_view textKey);  // returns whether it has shown the error
