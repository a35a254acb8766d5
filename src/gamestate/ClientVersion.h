#pragma once
#include <string_view>

// The version of this client, which can be compared with another one.
inline constexpr char g_ClientVersion_CurrVersion[] = "2.2.999";
// Returns whether this client has the given version or a newer one. Both versions must have the same number of parts.
bool CompareVersion(std::string_view version);
