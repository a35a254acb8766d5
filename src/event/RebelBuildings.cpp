#include "event/RebelBuildings.h"

#include "protobuf/event3.pb.h"

Kept<Held<protocol::RebelBuildingEvent>> g_RebelBuildingNodes;
