#pragma once
#include <string_view>

// Check the name and the abbreviation of an alliance before they are sent to the server.
bool Util_CheckUnionName(std::string_view name);
bool Util_CheckUnionShortName(std::string_view abbreviation);
bool Util_CheckChinese(std::string_view text);  // returns whether the text has a character outside ASCII
