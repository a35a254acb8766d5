#pragma once
#include <string_view>

// Return whether an alliance can have this name or abbreviation.
bool Util_CheckUnionName(std::string_view name);
bool Util_CheckUnionShortName(std::string_view abbreviation);
bool Util_CheckChinese(std::string_view text);  // returns whether the text has a character outside ASCII
