#pragma once
#include "host/Held.h"

namespace protocol {
class BaseTitanInfo;
}

// The titans that the player owns, as the server told them last.
Held<protocol::BaseTitanInfo> Titan_GetOwnTitanData(int titanId);  // empty when he doesn't own it
