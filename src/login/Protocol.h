#pragma once
#include <string_view>

// Handlers of the login's messages tell that one has arrived: the time-out of the login starts again.
void Util_DebugShowCurProtocolName(std::string_view handler);
