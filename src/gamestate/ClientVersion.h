#pragma once
#include <string_view>

inline constexpr char g_ClientVersion_CurrVersion[] = "2.2.999";
bool CompareVersion(std::string_view version);  // true when it is not newer than this client's
