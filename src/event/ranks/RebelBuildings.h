#pragma once
#include "host/Held.h"

namespace protocol {
class RebelBuildingEvent;
}

// Buildings on the world map to which players send resources during an event.
extern Held<protocol::RebelBuildingEvent> g_RebelBuildingNodes;
void Event_OpenResBuildingGo();  // opens the list of these buildings
