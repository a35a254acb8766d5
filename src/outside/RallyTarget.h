#pragma once
#include "host/Held.h"

namespace protocol {
class GetPreRallyInfoNtf;
}

// What the server tells about the target of a rally before the player sends anybody. Its answer opens the formation.
Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo();  // empty until it came
