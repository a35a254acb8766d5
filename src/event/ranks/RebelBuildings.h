#pragma once
#include "host/Held.h"

namespace protocol {
class RebelBuildingEvent;
}

// The rebels' buildings on the map that take resources while their event runs.
extern Held<protocol::RebelBuildingEvent> g_RebelBuildingNodes;
void Event_OpenResBuildingGo();  // the list from which the player goes to one of them
