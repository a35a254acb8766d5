#pragma once
#include "host/Held.h"

namespace protocol {
class GetPreRallyInfoNtf;
}

// Details about the target of a rally. The server sends them before the player chooses an army, and they open the formation
// page.
Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo();  // empty until received
