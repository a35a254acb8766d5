#pragma once
#include "host/Held.h"

namespace protocol {
class GetPreRallyInfoNtf;
}

// Details about the target of a rally against Xerxes. The formation page requests them, and opens with the response.
Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo();  // empty until received
