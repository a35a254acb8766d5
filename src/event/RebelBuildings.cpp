/*
 * Holds the kept rebel building event and notes one call.
 */
#include "event/RebelBuildings.h"

#include "host/Log.h"
#include "protobuf/event3.pb.h"

Kept<Held<protocol::RebelBuildingEvent>> g_RebelBuildingNodes;

void Event_OpenResBuildingGo() { zgame::Note(__func__); }
