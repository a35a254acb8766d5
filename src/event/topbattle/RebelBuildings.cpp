/*
 * Handles the "sendres" jump with the stored list of rebel buildings: an empty list does nothing,
 * a single building moves the world map to its position, and several are passed to
 * Event_OpenResBuildingGo.
 */
#include "event/topbattle/RebelBuildings.h"

#include "UISystem/WorldMapJump.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "protobuf/event3.pb.h"
#include "outside/NotAvailable.h"

Kept<Held<protocol::RebelBuildingEvent>> g_RebelBuildingNodes;

void Event_OpenResBuildingGo() { NotAvailable(__func__); }

namespace {
void SendResources() {
  const auto& buildings = (*g_RebelBuildingNodes)->nodes();
  if (buildings.empty()) return;
  if (buildings.size() > 1) return Event_OpenResBuildingGo();
  CommUIFunc_JumpToWorldMap(buildings[0].pos().xpos(), buildings[0].pos().ypos());
}
}  // namespace

MODULE(Events, RebelBuildings) { Jump_On("sendres", SendResources); }
