#pragma once
#include "host/Action.h"
#include "host/Held.h"

namespace protocol {
class GetPreRallyInfoNtf;
}

// What the server tells about the target of a rally before the player sends anybody.
void RallyTarget_Ask(int x, int y, Action known);
Held<protocol::GetPreRallyInfoNtf> Soldier_SendNew_GetTargetInfo();  // of the one asked for last; empty until it came
