#include "login/Protocol.h"

#include "host/Log.h"

// No login waits for messages yet.
void Util_DebugShowCurProtocolName(std::string_view handler) { zgame::Log(handler); }
