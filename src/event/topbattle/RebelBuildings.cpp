#include "event/topbattle/RebelBuildings.h"

#include "protobuf/event3.pb.h"
#include "outside/NotAvailable.h"

Kept<Held<protocol::RebelBuildingEvent>> g_RebelBuildingNodes;

void Event_OpenResBuildingGo() { NotAvailable(__func__); }
