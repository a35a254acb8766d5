#pragma once
#include <string_view>

// An alliance's name and abbreviation, before they are sent.
bool Util_CheckUnionName(std::string_view name);
bool Util_CheckUnionShortName(std::string_view abbreviation);
bool Util_CheckChinese(std::string_view text);  // holds a character outside ASCII
