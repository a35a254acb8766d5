#pragma once

inline constexpr char g_ClientVersion_CurrVersion[] = "2.2.999";
